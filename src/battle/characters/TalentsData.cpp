/*
 * Converts an account's talents to the fixed-point values of the simulation and keeps the original
 * snapshot beside them.
 */
#include "battle/characters/TalentsData.h"

namespace battle {
namespace {

// Turns a percentage into a fraction: 25 becomes 0.25.
FP Share(double percent) { return FP(percent) / FP::_100; }

}  // namespace

// The dps, health and booster values keep their scale; only those passed through Share() are
// divided by 100.
TalentsData::TalentsData(const GameDataSnapshot& snapshot)
    : heroesDps(snapshot.heroesDps),
      heroesHealth(snapshot.heroesHealth),
      heroesArmor(Share(snapshot.heroesArmor)),
      passiveCritChance(Share(snapshot.passiveCritChance)),
      passiveResurrectionChance(Share(snapshot.passiveResurrectionChance)),
      passiveFreeAbilityChance(Share(snapshot.passiveFreeAbilityChance)),
      resettableAbilitiesPower(Share(snapshot.resettableAbilitiesPower)),
      resettableCritPower(Share(snapshot.resettableCritPower)),
      boosterHealPower(snapshot.boosterHealPower),
      boosterDamagePower(snapshot.boosterDamagePower),
      boosterStrikePower(snapshot.boosterStrikePower),
      boosterShieldPower(snapshot.boosterShieldPower),
      boosterResurrectionPower(snapshot.boosterResurrectionPower),
      snapshot(snapshot) {}

}  // namespace battle
