#pragma once

#include <cstdint>

namespace battle {

// What the simulation wants a body to show.
enum class AnimImpulse : int32_t {
    Attack,
    RangeAttack,
    AttackLong,
    SpecialAttack,
    SplashAttack,
    ActiveIdle,
    Hit,
    Upgrade,
    Rob,
    Knockback,
    Stop,
    Summon,
    Jump,
    Backward,
    Stun,
    Charge,
};

}  // namespace battle
