#pragma once

#include <string>
#include <vector>

#include "battle/levels/PvpPlayer.h"
#include "server/commands/Duels.h"

namespace server {

// An opponent in a player's list, as they were when the list was drawn. They may have grown since, but client
// and server have to simulate the same battle.
struct Opponent {
    int64_t id = 0;
    int64_t player = 0;
    battle::LeagueType league{};
    int32_t rating = 0;
    // JSON in the form of a battle's record.
    std::string squad;
    std::string talents;
    bool hasAd = false;
    // The best result against this opponent. isFought is also set by a fight without a star.
    int32_t stars = 0;
    bool isFought = false;
    // How much of the usual rating a victory brings, in percent.
    int32_t worth = 100;

    std::string Duel() const;
    // Returns the rating that a duel really brings, at least 1 for a victory.
    int32_t Weigh(int32_t change) const;
};

// Draws new opponents for the player, and updates Duelist::correction. They are sorted by rating.
void DrawOpponents(Call& call, Duelist& duelist);
std::vector<Opponent> ReadOpponents(Call& call);
// Finds an opponent by the name of the duel. Refuses if there is none.
Opponent FindOpponent(Call& call, std::string_view duel);
void StoreFight(Call& call, const Opponent& opponent, int32_t stars);
battle::PvpPlayer BannerOf(Call& call, int64_t player);

}  // namespace server
