#pragma once

#include "battle/ai/Fighter.h"

namespace battle {

// Returns the parameters of a boss that appears when an enemy is 9 units away. Its splash takes 10 steps and
// hits after 5.
inline TestBattle::Values Boss(AiType aiType, const TestBattle::Values& more) {
    TestBattle::Values values = {
        {Parameter::is_boss, Value(true)},          {Parameter::health_amount, Value(FP(1000))},
        {Parameter::move_speed, Value(FP(3))},      {Parameter::rob_cooldown, Value(1000)},
        {Parameter::appear_distance, Value(FP(9))}, {Parameter::splash_delay, Value(5)},
        {Parameter::splash_attack_rate, Value(10)}, {Parameter::splash_damage, Value(FP(20))},
    };
    values.insert(values.end(), more.begin(), more.end());
    return Fighter(aiType, values);
}

}  // namespace battle
