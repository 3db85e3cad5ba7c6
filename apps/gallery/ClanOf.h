#pragma once

#include <string>

#include "engine/scene/Component.h"

// Gives the player a clan of any size, and a rank in it.
class ClanOf : public engine::Component {
public:
    void OnCreated() override;

private:
    int members = 3;
    int invites = 0;
    int places = 50;
    std::string rank = "LEADER";
    // The progress of the daily task: the clan's stars, and the experience that the player has collected.
    int stars = 4;
    int exp = 12;
    bool hasReward = false;
    std::string notice;
    // The phase of the clan's boss, as the server names it. Empty for no boss.
    std::string boss;
    int rolls = 4;  // dice rolls that the player has left
    // The JSON of a prize that waits to be taken.
    std::string prize;

    ENGINE_CLASS(ClanOf, (engine::Component),
                 (members, invites, places, rank, stars, exp, hasReward, notice, boss, rolls, prize))
};
