/*
 * Records gold thefts in an arena as pairs of step and amount, and adds gold runners that can't be
 * attacked.
 */
#pragma once

#include <utility>
#include <vector>

#include "battle/ai/Arena.h"

namespace battle {

// Notes when gold is stolen, and how much.
struct Purse {
    std::vector<std::pair<int32_t, int32_t>> thefts;
    Arena& battle;

    explicit Purse(Arena& battle) : battle(battle) { battle.game.Subscribe<&Purse::OnSteal>(this); }
    void OnSteal(const StealGoldEvent& event) {
        // Adding one gives the numbering of Arena's hits: a SwampSwordMan both hits and steals in
        // step 2.
        thefts.emplace_back(battle.frame.FrameCount + 1, event.gold);
    }
};

inline EntityRef AddGoldRunner(Arena& battle, FP place) {
    return battle.AddUnit(
        "GoldRunner", AgentType::GoldHero, {0, place},
        {{Parameter::health_amount, Value(FP(100))}, {Parameter::attackable, Value(false)}});
}

}  // namespace battle
