#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "server/Call.h"

namespace server {

struct Duelist {
    int32_t rating = 0;
    int32_t chestProgress = 0;
    // The time from which new opponents are free.
    int64_t nextReset = 0;
    // The highest league that the player has reached.
    int32_t best = 0;
    // Crowns won since the whole pass was claimed, up to the next reward.
    int32_t masterProgress = 0;
    // The season to which the rating belongs. In the MASTER leagues, each season starts anew.
    int64_t season = 0;
    // How far the player's opponents are above the league for the player's heroes, in fifths of a league. It
    // follows the results. New players begin with weak opponents.
    int32_t correction = -10;
};

Duelist ReadDuelist(Call& call);
const League& LeagueOf(const Tables& tables, int32_t rating);

// Returns the offered duel against this player. Refuses if there is none.
std::string FindDuelWith(Call& call, std::string_view profile);
// The key under which the client stores the player's formation for others to fight.
inline constexpr std::string_view formationKey = "PositionsSlot_4";
// Lets others meet the player as an opponent. Call it once the player has a formation.
void OfferToOthers(Call& call);

}  // namespace server
