#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "battle/characters/Configs.h"
#include "battle/levels/GameType.h"
#include "battle/stepping/StatisticsData.h"

namespace base {
class JsonValue;
}

namespace server {

// A hero's place on the field, by his id.
struct Place {
    std::string id;
    battle::FPVector2 position;
};

// What a battle is built from, but for its squad and its seeds.
struct Setup {
    // As the client gets it, packed. Duels have none.
    std::string level;
    // What the mode adds, as a battle's record holds it.
    std::string record = "{}";
    // It is for certain heroes: the next battle doesn't begin with them.
    bool hasOwnSquad = false;
};

// What a battle was begun with.
struct Start {
    battle::GameType mode{};
    Setup setup;
    int32_t seed = 0;
    int32_t gameSeed = 0;
    // Energy x3 was activated for it.
    bool hasEnergyX3 = false;
    // The player's heroes at that time, and where the chosen ones stood.
    battle::Configs heroes;
    std::vector<Place> places;
};

struct Result {
    // A survival run is reported on its way, too.
    bool isComplete = true;
    int32_t stars = 0;
    // What was kept or collected of the level's gold, in percent.
    int32_t gold = 0;
    int32_t damage = 0;
    int32_t distance = 0;
    int32_t checkpoint = 0;
    // Continues that were used.
    int32_t continues = 0;
    bool usedEnergyX3 = false;

    battle::StatisticsData statistics;
    int32_t steps = 0;
    uint64_t hash = 0;
    // As the client reads it; without level and ids. Empty for a battle that was only claimed.
    std::string record;
};

// Throws with one line for a squad that the level, the field or the player's heroes don't allow.
void CheckPlaces(const Start& start);

// Fights a battle again, from its commands. The client's packed record only tells in which order the heroes
// stood, and where the gold carrier. Throws with one line for what can't have been.
Result FightAgain(const Start& start, const std::string& log, const std::string& packedRecord);

// What a client says of a battle.
Result ReadResult(const base::JsonValue& report);

}  // namespace server
