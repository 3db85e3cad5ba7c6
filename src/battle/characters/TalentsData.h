#pragma once

#include "battle/Math.h"

namespace battle {

// The talents of one side as the account delivered them, kept for the battle record.
struct GameDataSnapshot {
    double heroesDps = 0;
    double heroesHealth = 0;
    double heroesArmor = 0;
    double passiveCritChance = 0;
    double passiveResurrectionChance = 0;
    double passiveFreeAbilityChance = 0;
    double resettableAbilitiesPower = 0;
    double resettableCritPower = 0;
    double boosterHealPower = 0;
    double boosterDamagePower = 0;
    double boosterStrikePower = 0;
    double boosterShieldPower = 0;
    double boosterResurrectionPower = 0;

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const GameDataSnapshot&, const GameDataSnapshot&) = default;
};

// The talents of one side as the simulation uses them: percentages are fractions.
struct TalentsData {
    FP heroesDps;
    FP heroesHealth;
    FP heroesArmor;
    FP passiveCritChance;
    FP passiveResurrectionChance;
    FP passiveFreeAbilityChance;
    FP resettableAbilitiesPower;
    FP resettableCritPower;
    FP boosterHealPower;
    FP boosterDamagePower;
    FP boosterStrikePower;
    FP boosterShieldPower;
    FP boosterResurrectionPower;
    GameDataSnapshot snapshot;

    TalentsData() = default;
    explicit TalentsData(const GameDataSnapshot& snapshot);

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const TalentsData&, const TalentsData&) = default;
};

// Snapshots lack the two values that begin with "resettable". Reading a snapshot doesn't change them.

template <class Ar>
void Fields(Ar& ar, GameDataSnapshot& data) {
    ar(data.heroesDps, data.heroesHealth, data.heroesArmor, data.passiveCritChance,
       data.passiveResurrectionChance, data.passiveFreeAbilityChance, data.boosterHealPower,
       data.boosterDamagePower, data.boosterStrikePower, data.boosterShieldPower,
       data.boosterResurrectionPower);
}

template <class Ar>
void Fields(Ar& ar, TalentsData& data) {
    ar(data.heroesDps, data.heroesHealth, data.heroesArmor, data.passiveCritChance,
       data.passiveResurrectionChance, data.passiveFreeAbilityChance, data.boosterHealPower,
       data.boosterDamagePower, data.boosterStrikePower, data.boosterShieldPower,
       data.boosterResurrectionPower, data.snapshot);
}

}  // namespace battle
