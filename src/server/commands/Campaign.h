#pragma once

#include "server/commands/Battles.h"

namespace server {

// Returns the number in a quest's id: "7" is a tower, "c2" a challenge, "a3" a level of the adventure. 0 if
// the id doesn't begin with these letters.
int32_t NumberOf(std::string_view quest, std::string_view letters);
int32_t StarsOf(Call& call, std::string_view quest);
int32_t CountWonTowers(Call& call);
// The number of towers in each biome. The client has the same number.
inline constexpr int32_t towersInBiome = 20;
// Whether a tower, counted from 1, is open. Each is opened by winning the one before.
bool IsTowerOpen(Call& call, int32_t tower);
bool IsChallengeOpen(Call& call, int32_t number);
// Returns the level of a tower or challenge, or null if there is no such quest.
const QuestLevel* FindCampaignLevel(Call& call, std::string_view quest);

// Raises gold and experience like the coins of the towers that the player has won since Tables::growthTower,
// so that daily rewards keep their worth.
Money Grow(Call& call, Money money);

// Stores a quest's stars, and returns how many of them are new, because only those are paid for.
int32_t WinStars(Call& call, const std::string& quest, int32_t stars);
// Returns the share of a level's gold and experience for this many new stars.
Money ShareOf(const QuestLevel& level, int32_t stars);
// Pays a reward and writes it into the reply, with an offer of as much gold again for an advertisement.
void PayForLevel(Call& call, const Battle& battle, const Money& reward, int32_t keys = 0);

struct QuestRow {
    std::string id;
    int32_t number = 0;
    // The client's numbers. Type 1 is a challenge. Mode 1 stops the client from sorting levels by name.
    int32_t type = 0;
    int32_t mode = 0;
    int32_t starsForOpen = 0;
    bool hasCoins = false;
};
void WriteQuest(Call& call, base::JsonWriter& writer, const QuestLevel& level, const QuestRow& row);

}  // namespace server
