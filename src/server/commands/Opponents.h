#pragma once

#include <string>
#include <vector>

#include "battle/levels/PvpPlayer.h"
#include "server/commands/Duels.h"

namespace server {

// Who is offered for a duel, as he was when he came into the list: he may have grown since, but client and
// server have to fight the same battle.
struct Opponent {
    int64_t id = 0;
    int64_t player = 0;
    battle::LeagueType league{};
    int32_t rating = 0;
    // Arrays and objects as a battle's record holds them.
    std::string squad;
    std::string talents;
    bool hasAd = false;
    // The best fight against him. One without a star counts as well.
    int32_t stars = 0;
    bool isFought = false;

    std::string Duel() const;
};

// New ones for the player, the weaker first.
void DrawOpponents(Call& call, const Duelist& duelist);
std::vector<Opponent> ReadOpponents(Call& call);
// By the duel's name. Refuses when there is none.
Opponent FindOpponent(Call& call, std::string_view duel);
void StoreFight(Call& call, const Opponent& opponent, int32_t stars);
battle::PvpPlayer BannerOf(Call& call, int64_t player);

}  // namespace server
