/*
 * Counts what happens in a battle and turns the counters to and from JSON. Deaths are sorted by
 * the unit's configuration, so one death counts as a hero, a chest or a mob, or not at all for a
 * spell. Writing and reading walk the same table of names and members, so a counter missing from
 * it would be lost in JSON.
 */
#include "battle/stepping/StatisticsData.h"

#include <string_view>
#include <utility>

#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"
#include "battle/world/GameEntity.h"

namespace battle {
namespace {

constexpr std::pair<std::string_view, int32_t StatisticsData::*> members[] = {
    {"goldAmount", &StatisticsData::goldAmount},
    {"heroesDeathCount", &StatisticsData::heroesDeathCount},
    {"killedMobsCount", &StatisticsData::killedMobsCount},
    {"killedFlyMobsCount", &StatisticsData::killedFlyMobsCount},
    {"killedGroundMobsCount", &StatisticsData::killedGroundMobsCount},
    {"killedChestsCount", &StatisticsData::killedChestsCount},
    {"spellCastCount", &StatisticsData::spellCastCount},
    {"gemResurrect", &StatisticsData::gemResurrect},
};

}  // namespace

void StatisticsData::EntityDie(const GameEntity& unit, const EntityConfig& config) {
    if (config.IsSpell()) return;
    if (HeroUtils::IsHero(config)) {
        heroesDeathCount++;
    } else if (config.IsContainGold()) {
        killedChestsCount++;
    } else {
        // A mob counts twice, in the total and in one of its two parts: a flying one raises
        // killedMobsCount and killedFlyMobsCount.
        killedMobsCount++;
        (unit.ParametersComponent.IsAir ? killedFlyMobsCount : killedGroundMobsCount)++;
    }
}

void StatisticsData::Serialize(base::JsonWriter& writer) const {
    WriteObject(writer, [&] {
        for (const auto& [name, counter] : members) {
            // Apart from gemResurrect, a counter left out here comes back as 0 only when read into
            // a new object, as CreateFromJson() does.
            if (this->*counter != 0) WriteProperty(writer, name, this->*counter);
        }
    });
}

void StatisticsData::Deserialize(const base::JsonValue& data) {
    // A missing gemResurrect is 0; the other counters keep their value.
    gemResurrect = 0;
    for (const auto& [name, counter] : members) GetInt(data, name, this->*counter);
}

StatisticsData StatisticsData::CreateFromJson(const base::JsonValue& data) {
    StatisticsData statistics;
    statistics.Deserialize(data);
    return statistics;
}

}  // namespace battle
