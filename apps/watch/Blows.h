#pragma once

#include <map>
#include <string>

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"

// Finds units that hit without a visible attack. Shots and spells don't count, because they arrive later.
class Blows {
public:
    // Has to be called in each frame, because the battle may have been restarted.
    void Follow(battle::QuestGame& newGame);
    // Prints a line for each kind: its hits, and how many of them came without a visible attack.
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
