#pragma once

#include <cstdint>

namespace battle {

// Why a hero can't cast its spell now.
enum class CastProblemType : int32_t {
    NoProblem = 0,
    NoMana = 1,
    Cooldown = 2,
    Stun = 3,
    Freezing = 4,
    Knockback = 5
};

}  // namespace battle
