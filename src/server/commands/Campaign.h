#pragma once

#include "server/commands/Battles.h"

namespace server {

// The number behind the letters of a quest's id: "7" is a tower, "c2" a challenge, "a3" in the adventure. 0
// for another kind.
int32_t NumberOf(std::string_view quest, std::string_view letters);
int32_t StarsOf(Call& call, std::string_view quest);
int32_t CountWonTowers(Call& call);
// Towers, from 1, open one after the other.
bool IsTowerOpen(Call& call, int32_t tower);
bool IsChallengeOpen(Call& call, int32_t number);

// Keeps a quest's stars, and returns how many of them are new: only these are paid for.
int32_t WinStars(Call& call, const std::string& quest, int32_t stars);
// What they bring of a level's gold and experience.
Money ShareOf(const QuestLevel& level, int32_t stars);
// Pays it and writes it into the reply, with as much gold again for an advertisement.
void PayForLevel(Call& call, const Battle& battle, const Money& reward, int32_t keys = 0);

struct QuestRow {
    std::string id;
    int32_t number = 0;
    // The client's numbers: a challenge is 1. An adventure's levels keep their order in any mode but 0.
    int32_t type = 0;
    int32_t mode = 0;
    int32_t starsForOpen = 0;
    bool hasCoins = false;
};
void WriteQuest(Call& call, base::JsonWriter& writer, const QuestLevel& level, const QuestRow& row);

}  // namespace server
