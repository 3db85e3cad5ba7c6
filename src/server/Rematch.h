#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "battle/characters/Configs.h"
#include "battle/characters/TalentsData.h"
#include "battle/stepping/StatisticsData.h"

namespace battle {
class QuestInfo;
}

namespace server {

// A hero's place on the field, by his id.
struct Place {
    std::string id;
    battle::FPVector2 position;
};

// What a battle was begun with.
struct Start {
    std::string level;
    int32_t seed = 0;
    int32_t gameSeed = 0;
    // The player's heroes at that time, and where the chosen ones stood.
    battle::Configs heroes;
    std::vector<Place> places;
    battle::TalentsData talents;
};

struct Result {
    int32_t stars = 0;
    // What was kept of the level's gold, in percent.
    int64_t gold = 0;
    battle::StatisticsData statistics;
    int32_t steps = 0;
    uint64_t hash = 0;
    // As the client reads it; without level and ids.
    std::string record;
};

// Throws with one line for a squad that the level, the field or the player's heroes don't allow.
void CheckPlaces(const Start& start);

// Fights a finished battle again, from its commands. The client's packed record only tells in which order the
// heroes stood, and where the gold runner. Throws with one line for what can't have been.
Result FightAgain(const Start& start, const std::string& log, const std::string& packedRecord);

}  // namespace server
