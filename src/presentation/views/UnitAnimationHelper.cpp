/*
 * Bends a unit towards its target by driving the "Look" parameter of its animator. The turn and
 * target events compute a look value from the positions of the two units, and TurnTarget makes a
 * curve of it that rises from 0 to that value and falls back. OnUpdate samples the curve while the
 * attack layer plays a state tagged "Attack".
 */
#include "presentation/views/UnitAnimationHelper.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/core/Names.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"
#include "presentation/views/heroes/AimingGameEntityView.h"

namespace presentation {

ENGINE_TYPE(UnitAnimationHelper);

namespace {

const int look = engine::GetNameId("Look");
constexpr int attackLayer = 1;

}  // namespace

void UnitAnimationHelper::OnRegister() {
    Subscribe<&UnitAnimationHelper::OnChangeTarget>(this);
    Subscribe<&UnitAnimationHelper::OnTurnEvent>(this);
    // A body that is registered again starts without the bend of its previous unit.
    curve.keys.clear();
    lookValue = 0;
}

std::optional<float> UnitAnimationHelper::FindLook(const battle::EntityRef& unit,
                                                   const battle::EntityRef& target, float angle,
                                                   bool inverse) const {
    battle::GameFrame& frame = *game->CurrentFrame;
    // Both units are checked before either entity is dereferenced below.
    if (!frame.GetConfig(unit) || !frame.GetConfig(target)) return std::nullopt;
    const battle::GameEntity& turning = *frame.GetGameEntity(unit);
    const glm::vec3 way = ToVector(frame.GetGameEntity(target)->GetPosition() - turning.GetPosition());
    const glm::vec3 forward = ToVector(turning.GetForward());
    // A unit is bent fully if its target is "angle" / 2 aside. One that looks back bends to the other side.
    return inverse ? -GetLookValue(-forward, way, angle / 2) : GetLookValue(forward, way, angle / 2);
}

void UnitAnimationHelper::OnTurnEvent(const battle::TurnEvent& event) {
    // Only riders shoot backwards. Ignore "inverse" in melee: enemy heroes set it, too, but strike forwards.
    const bool isBackwards = event.inverse && event.attackType == battle::AttackType::Range;
    const auto found = FindLook(event.entityRef, event.targetRef, event.angle, isBackwards);
    if (!found) return;
    // Kept as the starting point from which OnChangeTarget blends.
    lookValue = *found;
    TurnTarget(lookValue);
}

void UnitAnimationHelper::OnChangeTarget(const battle::ChangeTarget& event) {
    // With a lookValue of 0.2, a new value of 0.6 and a percent of 0.5, the peak becomes 0.4.
    // lookValue itself stays unchanged, so successive events blend from the same start and don't
    // add up.
    if (const auto found = FindLook(event.entityRef, event.targetRef, event.angle, false))
        TurnTarget(glm::mix(lookValue, *found, std::clamp(event.percent, 0.0f, 1.0f)));
}

void UnitAnimationHelper::OnUpdate() {
    // Layer 1 exists only if there are at least two layers.
    if (!game || !animator || animator->GetLayerCount() <= attackLayer) return;
    const engine::AnimatorState state = animator->GetState(attackLayer);
    if (state.tag == "Attack") animator->Set(look, curve.Evaluate(state.time));
}

}  // namespace presentation
