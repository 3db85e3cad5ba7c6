#pragma once

#include "battle/Math.h"

namespace battle {

enum class SpeedMode : int32_t { Stay = 0, Walk = 1, Run = 2, Slowdown = 3, Custom = 4, Reset = 5 };

// A unit's speed: that of its mode, times a factor that is below 1 while the unit is slowed down.
struct SpeedComponent {
    FP walkSpeed;
    FP runSpeedMultiplayer;
    FP slowdownSpeedMultiplayer;
    FP currentSpeed;
    FP baseSpeed;
    FP multiplayer;

    SpeedComponent() = default;
    explicit SpeedComponent(FP walkSpeed);

    void SpeedModify(SpeedMode mode, FP speed = 0);
    void StayMode() { SpeedModify(SpeedMode::Stay); }
    void WalkMode() { SpeedModify(SpeedMode::Walk); }
    void RunMode() { SpeedModify(SpeedMode::Run); }
    void SlowdownMode() { SpeedModify(SpeedMode::Slowdown); }
    void CustomMode(FP speed) { SpeedModify(SpeedMode::Custom, speed); }
    void ResetMode() { SpeedModify(SpeedMode::Reset); }

    // Calculates the current speed, and stores it in currentSpeed.
    FP GetCurrentSpeed();
    // The current speed as a share of the walking speed, for the speed of the animation.
    float Multiplayer();
    bool IsWalking() const { return walkSpeed == currentSpeed; }
};

template <class Ar>
void Fields(Ar& ar, SpeedComponent& speed) {
    ar(speed.walkSpeed, speed.runSpeedMultiplayer, speed.slowdownSpeedMultiplayer, speed.currentSpeed,
       speed.baseSpeed, speed.multiplayer);
}

}  // namespace battle
