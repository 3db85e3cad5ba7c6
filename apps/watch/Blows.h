#pragma once

#include <map>
#include <string>

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"

// Finds who hits without being seen to strike. Shots and spells arrive later, and don't count.
class Blows {
public:
    // To be called in each frame: the battle may have started over.
    void Follow(battle::QuestGame& newGame);
    // A line for each kind: its hits, and how many of them nobody saw coming.
    void Report() const;

private:
    struct Kind {
        bool isHero = false;
        bool shoots = false;
        int hits = 0;
        int unseen = 0;
    };

    void OnHit(const battle::DamageSentEvent& event);
    void OnShot(const battle::VisualProjectileData& shot);

    battle::QuestGame* game = nullptr;
    battle::Subscriptions subscriptions;
    std::map<std::string, Kind, std::less<>> kinds;
};
