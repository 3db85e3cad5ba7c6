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

// A hero's position on the field.
struct Place {
    std::string id;
    battle::FPVector2 position;
};

// Everything that a battle is built from, except the squad and the seeds.
struct Setup {
    // The level as the client gets it, compressed. Empty for duels.
    std::string level;
    // Settings of the mode, as members of a battle's record.
    std::string record = "{}";
    // Whether the level is for certain heroes, so that its squad isn't suggested for other battles.
    bool hasOwnSquad = false;
};

// Everything that a battle was started with.
struct Start {
    battle::GameType mode{};
    Setup setup;
    int32_t seed = 0;
    int32_t gameSeed = 0;
    // Whether the booster "energy x3" was activated for the battle.
    bool hasEnergyX3 = false;
    // The player's heroes when the battle began, and the positions of those in the squad.
    battle::Configs heroes;
    std::vector<Place> places;
};

struct Result {
    // False for the interim report of a survival run.
    bool isComplete = true;
    int32_t stars = 0;
    // The share of the level's gold that was kept or collected, in percent.
    int32_t gold = 0;
    int32_t damage = 0;
    int32_t distance = 0;
    int32_t checkpoint = 0;
    // How often the player has paid to continue the survival run.
    int32_t continues = 0;
    bool usedEnergyX3 = false;

    battle::StatisticsData statistics;
    uint64_t hash = 0;
    // The report that the client should have sent, as a JSON object.
    std::string report;
    // The steps of the battle until the report, and those in the client's log.
    int32_t steps = 0;
    int32_t loggedSteps = 0;
    // The record in the client's format, without level and ids. Empty for adventures and claimed results.
    std::string record;
};

// Throws if the level, the field or the player's heroes don't allow this squad.
void CheckPlaces(const Start& start);

// Simulates a battle again from its log of commands. The client's record only tells the order of the heroes,
// and the position of the gold carrier that some levels add. Throws if the battle is impossible.
Result FightAgain(const Start& start, const std::string& log, const std::string& packedRecord);

// Reads a client's report of a battle.
Result ReadResult(const base::JsonValue& report);

// Lists the numbers of the client's report that differ from the server's, like "gold 90 instead of 85". Empty
// unless the client has other rules than the server, or lies.
std::string FindDifferences(const base::JsonValue& report, const Result& result);

}  // namespace server
