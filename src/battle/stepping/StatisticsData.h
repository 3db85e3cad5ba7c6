#pragma once

#include <algorithm>
#include <cstdint>

#include "battle/Math.h"

namespace base {
class JsonValue;
class JsonWriter;
}  // namespace base

namespace battle {

class EntityConfig;
struct GameEntity;

// The counters of one battle.
struct StatisticsData {
    int32_t goldAmount = 0;
    // Resurrections bought in this run.
    int32_t gemResurrect = 0;
    int32_t heroesDeathCount = 0;
    // Killed units except heroes, spells and chests: the total, those in the air, and those on the ground.
    int32_t killedMobsCount = 0;
    int32_t killedFlyMobsCount = 0;
    int32_t killedGroundMobsCount = 0;
    int32_t killedChestsCount = 0;
    int32_t spellCastCount = 0;

    // These two return the new amount.
    int32_t IncreaseGold(int32_t gold) { return goldAmount += gold; }
    // Stops at 0.
    int32_t DecreaseGold(int32_t gold) { return goldAmount = std::max(0, goldAmount - gold); }
    void IncreaseSpellCastCount() { spellCastCount++; }
    void UseGemResurrect() { gemResurrect++; }
    void ClearGemResurrect() { gemResurrect = 0; }
    void EntityDie(const GameEntity& unit, const EntityConfig& config);

    // Writes a JSON object with the counters that aren't 0.
    void Serialize(base::JsonWriter& writer) const;
    void Deserialize(const base::JsonValue& data);
    static StatisticsData CreateFromJson(const base::JsonValue& data);

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const StatisticsData&, const StatisticsData&) = default;
};

template <class Ar>
void Fields(Ar& ar, StatisticsData& data) {
    ar(data.goldAmount, data.gemResurrect, data.heroesDeathCount, data.killedMobsCount,
       data.killedFlyMobsCount, data.killedGroundMobsCount, data.killedChestsCount, data.spellCastCount);
}

}  // namespace battle
