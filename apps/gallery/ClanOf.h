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
    // Of the day's task: what the clan has, and how much experience the player has collected.
    int stars = 4;
    int exp = 12;
    bool hasReward = false;
    std::string notice;
    // The phase of its boss, as the server names it; none for no boss.
    std::string boss;
    // The player's own rolls that are left, of four, and whether a prize waits for him.
    int rolls = 4;
    std::string prize;

    ENGINE_CLASS(ClanOf, (engine::Component),
                 (members, invites, places, rank, stars, exp, hasReward, notice, boss, rolls, prize))
};
