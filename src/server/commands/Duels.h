#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "server/Call.h"

namespace server {

struct Duelist {
    int32_t rating = 0;
    int32_t chestProgress = 0;
    // When new opponents come for free.
    int64_t nextReset = 0;
    // The highest league that he has reached.
    int32_t best = 0;
    // Rating that was won since the whole pass was claimed.
    int32_t masterProgress = 0;
    // Of which his rating is: those of the MASTER leagues begin anew.
    int64_t season = 0;
};

Duelist ReadDuelist(Call& call);
const League& LeagueOf(const Tables& tables, int32_t rating);

// The duel that is offered with an opponent, by his profile's id. Refuses when there is none.
std::string FindDuelWith(Call& call, std::string_view profile);
// Where the player's client keeps the formation in which others meet him.
inline constexpr std::string_view formationKey = "PositionsSlot_4";
// He has a formation, and may be offered to others.
void OfferToOthers(Call& call);

}  // namespace server
