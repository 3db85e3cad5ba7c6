/*
 * Rotates objects in three ways. RotateAnimationWithBreaking computes its angle itself in each
 * frame, as a small state machine: StartRotate() lets it spin at constant speed, StopRotate()
 * picks a resting angle, and OnUpdate() brakes until that is reached. RotateAnimation and
 * PauseElement leave the work to endless tweens, which they start when enabled and kill when
 * disabled.
 */
#include "ui/controls/Spins.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/core/Random.h"
#include "engine/scroll/Motion.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(RotateAnimationWithBreaking);
ENGINE_TYPE(RotateAnimation);
ENGINE_TYPE(PauseElement);

namespace {

constexpr glm::quat upright{1, 0, 0, 0};

}  // namespace

void RotateAnimationWithBreaking::OnEnabled() { GetTransform().SetLocalRotation(upright); }

void RotateAnimationWithBreaking::StartRotate() {
    if (GetSceneObject().IsActiveInHierarchy()) state = State::Spinning;
}

void RotateAnimationWithBreaking::StopRotate() {
    if (!GetSceneObject().IsActiveInHierarchy()) return;
    state = State::Braking;
    // Multiplying by the sign gives an angle that grows in either direction, and multiplying again
    // restores the signed one.
    float angle = currentAngle * GetWay();
    if (angle < 0) angle += 360;
    currentAngle = angle * GetWay();
    // The next half turn ahead is the target: 100 goes on to 180, and 200 to 360, as does exactly
    // 180. In reverse, -200 counts as 200 and ends at -360.
    targetAngle = angle < 180 ? 180 : 360;
    // Braking starts at the speed of the spin, so there is no jerk.
    currVelocity = speed;
}

void RotateAnimationWithBreaking::OnUpdate() {
    if (state == State::Still) return;
    const float seconds = engine::Engine::Get().time.frame;
    float angle = currentAngle * GetWay();
    if (state == State::Spinning) {
        angle += speed * seconds;
        if (angle > 360) angle -= 360;
    } else if (seconds > 0) {
        angle = engine::SmoothDampAngle(angle, targetAngle, currVelocity, stopTime, seconds);
        // SmoothDampAngle() never quite reaches its target, so the rotation ends when it is close.
        if (targetAngle - angle < 0.01f) {
            angle = targetAngle;
            state = State::Still;
        }
    }
    currentAngle = angle * GetWay();
    GetTransform().SetLocalRotation(engine::RotationFromAngles({0, 0, currentAngle}));
}

void RotateAnimation::OnEnabled() {
    engine::Transform& transform = GetTransform();
    if (random) {
        glm::vec3 start(0);
        // Only axes that rotate get a random start, because an angle about another axis would tilt
        // the object.
        for (int axis = 0; axis < 3; ++axis)
            if (rotation[axis] != 0) start[axis] = static_cast<float>(engine::RandomInt(0, 360));
        transform.SetLocalRotation(transform.GetLocalRotation() * engine::RotationFromAngles(start));
    }
    // Enabling the object again must not leave two tweens turning it.
    tween.Kill();
    tween = engine::TweenTurn(&transform, rotation, duration).SetEase(engine::Ease::Linear).SetLoops(-1);
}

engine::Tween RotateAnimation::Fade(float end, bool isAnimation) {
    auto* group = GetSceneObject().FindComponent<engine::CanvasGroup>();
    // An animated fade begins at the opposite end, whatever the alpha was: Show() starts from 0
    // and Hide() from 1. The object needs a CanvasGroup, which isn't checked.
    group->SetAlpha(isAnimation ? 1 - end : end);
    if (isAnimation) tweenFade = engine::TweenAlpha(group, end, 0.35f);
    return tweenFade;
}

void PauseElement::OnEnabled() {
    tween.Kill();
    // Starting upright makes the tween a full turn, so each loop ends where the next one begins.
    GetTransform().SetLocalRotation(upright);
    tween = engine::TweenAngles(&GetTransform(), {0, 0, reverse ? 360 : -360}, 2)
                .SetEase(engine::Ease::Linear)
                .SetLoops(-1);
}

}  // namespace ui
