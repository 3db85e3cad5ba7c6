/*
 * Stamps a unit with the frame of its merge, from which its clean-up time counts, and turns places
 * into normalized facing directions.
 */
#include "battle/world/GameEntity.h"

namespace battle {

void GameEntity::MergeFrame(int32_t frame) {
    TransformComponent.Merge();
    currentFrame = frame;
    HealthComponent.Merge();
}

void GameEntity::SetMoveTarget(const FPVector3& destination) {
    MoveComponent.SetTargetDestination(destination);
    Face(destination);
}

void GameEntity::Face(const FPVector3& place) {
    SetTargetDirection((place - TransformComponent.position).Normalized());
}

}  // namespace battle
