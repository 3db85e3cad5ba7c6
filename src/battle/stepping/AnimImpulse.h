#pragma once

#include <cstdint>

namespace battle {

// The animations that the simulation starts or stops on a unit's body.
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
