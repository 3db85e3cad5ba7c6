/*
 * Sends ShakeCameraEvent through the unit's view when an animation state passes a moment in
 * effectsList. OnEnter answers for moments at 0, OnExit for those at 1, and OnUpdate for those
 * between, by comparing them with the last two sampled times.
 */
#include "presentation/camera/CameraHelper.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/types/DefineType.h"
#include "presentation/PresentationEvents.h"

namespace presentation {

ENGINE_TYPE(CameraHelper);

namespace {

bool AreEqual(float a, float b) {
    // The tolerance grows with the larger value. Its tiny floor makes two zeros equal, since 0 < 0
    // would fail.
    const float precision = 1e-6f * std::max(std::abs(a), std::abs(b));
    return std::abs(a - b) < std::max(precision, 8 * std::numeric_limits<float>::denorm_min());
}

}  // namespace

template <class Test>
void CameraHelper::ShakeIf(const engine::Animator& animator, const Test& isNow) {
    if (!gameView) gameView = animator.GetSceneObject().FindComponent<GameEntityView>();
    if (!gameView) return;
    for (const CameraEffectField& effect : effectsList)
        if (isNow(effect.eventTime)) gameView->SendToGame(ShakeCameraEvent{});
}

void CameraHelper::OnEnter(engine::Animator& animator, int) {
    currentNormalizeTime = previousNormalizeTime = 0;
    ShakeIf(animator, [](float time) { return AreEqual(time, 0); });
}

void CameraHelper::OnExit(engine::Animator& animator, int) {
    ShakeIf(animator, [](float time) { return AreEqual(time, 1); });
}

void CameraHelper::OnUpdate(engine::Animator& animator, int layer) {
    ShakeIf(animator, [this](float time) {
        return !AreEqual(time, 0) && !AreEqual(time, 1) && time >= previousNormalizeTime &&
               time <= currentNormalizeTime;
    });
    // Shifts the window after the check: with samples 0.2 and 0.3, the next update finds a moment
    // of 0.25.
    previousNormalizeTime = std::exchange(currentNormalizeTime, animator.GetState(layer).time);
}

}  // namespace presentation
