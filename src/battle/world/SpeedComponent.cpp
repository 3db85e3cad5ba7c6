/*
 * Keeps a speed as baseSpeed times multiplayer. A mode changes only one of the two, so a slowdown
 * lasts through walking and running until Reset. With walkSpeed 4, Run and then Slowdown give 8 *
 * 0.5 = 4.
 */
#include "battle/world/SpeedComponent.h"

namespace battle {

SpeedComponent::SpeedComponent(FP walkSpeed)
    : walkSpeed(walkSpeed),
      runSpeedMultiplayer(2),
      slowdownSpeedMultiplayer(FP::_0_50),
      currentSpeed(walkSpeed),
      baseSpeed(walkSpeed),
      multiplayer(1) {}

void SpeedComponent::SpeedModify(SpeedMode mode, FP speed) {
    switch (mode) {
        case SpeedMode::Stay:
            baseSpeed = 0;
            break;
        case SpeedMode::Run:
            baseSpeed = walkSpeed * runSpeedMultiplayer;
            break;
        case SpeedMode::Slowdown:
            multiplayer = slowdownSpeedMultiplayer;
            break;
        case SpeedMode::Custom:
            baseSpeed = speed;
            break;
        case SpeedMode::Reset:
            multiplayer = 1;
            break;
        case SpeedMode::Walk:
        default:
            baseSpeed = walkSpeed;
            break;
    }
}

// SpeedModify leaves currentSpeed alone, so IsWalking notices a new mode only after this call.
FP SpeedComponent::GetCurrentSpeed() { return currentSpeed = baseSpeed * multiplayer; }

float SpeedComponent::Multiplayer() {
    // Avoids a division by zero.
    if (walkSpeed == 0) return 1.0f;
    return (GetCurrentSpeed() / walkSpeed).AsFloat();
}

}  // namespace battle
