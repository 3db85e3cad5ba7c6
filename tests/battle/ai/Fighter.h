#pragma once

#include <gtest/gtest.h>

#include "battle/ai/Arena.h"

namespace battle {

// Returns the parameters of a fighter. Its attacks take 10 steps, hit or shoot after 5, and deal 32.
inline TestBattle::Values Fighter(AiType aiType, const TestBattle::Values& more) {
    TestBattle::Values values = {
        {Parameter::ai_type, Value(aiType)},
        {Parameter::health_amount, Value(FP(100))},
        {Parameter::turn_angle, Value(FP(36000))},
        {Parameter::attack_range, Value(FP(2))},
        {Parameter::attack_angle, Value(FP(90))},
        {Parameter::attack_delay, Value(5)},
        {Parameter::attack_rate, Value(10)},
        {Parameter::dps, Value(FP(100))},
        {Parameter::distance_attack_range, Value(FP(12))},
        {Parameter::distance_attack_delay, Value(5)},
        {Parameter::distance_attack_rate, Value(10)},
    };
    for (const auto& [key, value] : more) {
        std::erase_if(values, [&](const auto& entry) { return entry.first == key; });
        values.emplace_back(key, value);
    }
    return values;
}

// Returns in which of the first 100 steps a fighter hits a hero at this distance ahead.
inline std::vector<int32_t> HitSteps(AiType aiType, const TestBattle::Values& values, FP target,
                                     float amount = 32) {
    Arena battle;
    const EntityRef hero = battle.AddTarget({0, -target});
    battle.frame.SetSquadPosition({0, 0, -target});
    battle.AddMob({0, 0}, Fighter(aiType, values));
    battle.Step(100);
    std::vector<int32_t> steps;
    for (const Arena::Hit& hit : battle.HitsOn(hero)) {
        steps.push_back(hit.step);
        EXPECT_NEAR(hit.amount.AsFloat(), amount, 0.01);
    }
    return steps;
}

}  // namespace battle
