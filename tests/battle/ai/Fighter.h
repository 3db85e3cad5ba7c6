#pragma once

#include "battle/ai/Arena.h"

namespace battle {

// A blow or a shot leaves 5 steps after its start and takes 10. Each deals 32.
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

}  // namespace battle
