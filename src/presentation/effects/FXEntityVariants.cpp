/*
 * Varies how pooled effects start, run and stop: through animator states, a changing scale, a
 * fading alpha, a line along a curve, or movement through the world. Several keep an isPlaying
 * flag, which is set at the start and cleared when the animation or fade is over. After
 * ForceStop() the base class can call StopEmission() in frame after frame, so the overrides below
 * either act once or clear stopFlag.
 */
#include "presentation/effects/FXEntityVariants.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/core/Names.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Tweens.h"
#include "engine/types/DefineType.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(FXEntityAnimatedInstant);
ENGINE_TYPE(FXEntityAnimatedLoop);
ENGINE_TYPE(FXEntityAnimatedKnightSpell);
ENGINE_TYPE(FxEntityFastEnd);
ENGINE_TYPE(FxEntityWithAlpha);
ENGINE_TYPE(LineView);
ENGINE_TYPE(FXEntityWithLineRenderer);
ENGINE_TYPE(FXGoldEntity);
ENGINE_TYPE(FXRogueEffectHelper);
ENGINE_TYPE(FXVortexEntity);

namespace {

const int AlphaShaderKey = engine::GetNameId("_Alpha");

constexpr float PointsPerMeterMin = 1;
constexpr float PointsPerMeterMax = 20;

float FrameTime() { return engine::Engine::Get().time.frame; }

// Gives zero for a vector too short to divide by, as when both ends of a line coincide.
glm::vec3 Normalized(const glm::vec3& vector) {
    const float length = glm::length(vector);
    return length <= 1e-5f ? glm::vec3(0) : vector / length;
}

// A whole of zero counts as finished, which avoids a division by zero: Part(0.3, 0.6) is 0.5 and
// Part(0, 0) is 1.
float Part(float time, float whole) { return whole > 0 ? std::clamp(time / whole, 0.0f, 1.0f) : 1; }

}  // namespace

void FXEntityAnimatedInstant::OnCreated() {
    FXEntity::OnCreated();
    animator = GetSceneObject().FindComponent<engine::Animator>();
}

void FXEntityAnimatedInstant::Begin(const char* state) {
    isPlaying = true;
    if (animator) animator->Play(state);
}

void FXEntityAnimatedInstant::OnLateUpdate() {
    FXEntity::OnLateUpdate();
    if (!animator || !isPlaying || !GetSceneObject().IsActiveInHierarchy()) return;
    const engine::AnimatorState state = animator->GetState();
    // Only a state tagged "end" finishes the effect, so earlier states can run past time 1.
    if (state.tag == "end" && state.time >= 1) isPlaying = false;
}

void FXEntityAnimatedInstant::OnPoolRelease() {
    FXEntity::OnPoolRelease();
    isPlaying = false;
}

void FXEntityAnimatedLoop::StartEmission() {
    stopping = false;
    Begin("Start");
}

void FXEntityAnimatedLoop::StopEmission() {
    // The exchange starts "End" once. Otherwise the repeated calls after ForceStop() would start
    // it again in each frame.
    if (animator && !std::exchange(stopping, true)) animator->Play("End");
}

void FXEntityAnimatedKnightSpell::StartEmission() {
    stopping = false;
    Begin("Start");
}

void FXEntityAnimatedKnightSpell::OnLateUpdate() {
    FXEntityAnimatedInstant::OnLateUpdate();
    if (!stopping || !isPlaying || !poolSystem->GetGame() || poolSystem->IsPaused()) return;
    // With an endTime of 0.5, a currentTime of 0.25 gives the scale halfway between the two. The
    // clock stands still during a pause.
    GetTransform().SetLocalScale(glm::mix(defaultScale, endScale, Part(currentTime, endTime)));
    currentTime += FrameTime();
    if (currentTime >= endTime) isPlaying = false;
}

void FXEntityAnimatedKnightSpell::OnPoolRelease() {
    FXEntityAnimatedInstant::OnPoolRelease();
    stopping = false;
    currentTime = 0;
    // Without this, the next use would begin at the scale where this one ended.
    GetTransform().SetLocalScale(defaultScale);
}

void FxEntityFastEnd::StartEmission() {
    FXEntity::StartEmission();
    isPlaying = true;
}

void FxEntityWithAlpha::OnCreated() {
    FXEntity::OnCreated();
    for (auto* renderer :
         GetSceneObject().FindComponentsBelow<engine::WorldRenderer>(engine::Look::InactiveToo))
        renderers.emplace_back(renderer);
}

void FxEntityWithAlpha::OnPoolFetch() {
    FXEntity::OnPoolFetch();
    SetAlpha(0);
}

void FxEntityWithAlpha::OnPoolRelease() {
    FXEntity::OnPoolRelease();
    alphaFade.Kill();
}

// The first material with the property speaks for all, since SetAlpha() gives every renderer the
// same value.
float FxEntityWithAlpha::GetAlpha() const {
    for (const auto& renderer : renderers)
        if (const engine::Material* material = renderer ? renderer->GetMaterial() : nullptr)
            if (material->HasProperty(AlphaShaderKey)) return material->GetFloat(AlphaShaderKey);
    return 1;
}

void FxEntityWithAlpha::SetAlpha(float value) {
    for (const auto& renderer : renderers)
        if (renderer) renderer->GetOwnMaterial().SetFloat(AlphaShaderKey, value);
}

// Fades from the present alpha, which the tween reads through GetAlpha(): a stop at 0.4 goes from
// 0.4 to 0 without a jump. The old fade is killed first, or both would write the same value.
engine::Tween FxEntityWithAlpha::FadeTo(float alpha) {
    alphaFade.Kill();
    alphaFade = engine::Engine::Get().tweens.To(this, &FxEntityWithAlpha::GetAlpha,
                                                &FxEntityWithAlpha::SetAlpha, alpha, animationTime);
    return alphaFade.SetEase(engine::Ease::Linear);
}

void FxEntityWithAlpha::StartEmission() {
    isPlaying = true;
    FadeTo(1);
}

void FxEntityWithAlpha::StopEmission() {
    // FXEntity::OnLateUpdate() calls this method while the flag is set. Left set, it would restart
    // the fade in every frame, and the fade would not get to its end.
    stopFlag = false;
    FadeTo(0).OnComplete(this, [this] { isPlaying = false; });
}

void LineView::Init(engine::Transform* newSource, engine::Transform* newTarget) {
    currentTime = 0;
    source = newSource;
    target = newTarget;
}

void LineView::Reset() {
    Init(nullptr, nullptr);
    currentState = State::Nothing;
    // OnUpdate() returns early without a source and a target, so the old points must be removed
    // here.
    if (lineRenderer) lineRenderer->SetPoints({});
}

// Updates the curve, and returns the number of its points.
int LineView::UpdateCurve() {
    spline.p0 = source->GetPosition();
    spline.p3 = target->GetPosition();
    const float distance = glm::distance(spline.p0, spline.p3);
    const glm::vec3 direction = Normalized(spline.p3 - spline.p0);
    spline.handle1 = Normalized(direction + source->GetRotation() * leftHandler) * distance * amplifier;
    // Subtracts the direction, because this handle is an offset from p3 back towards p0. Both
    // handles grow with the distance, so the bend keeps its proportions.
    spline.handle2 = Normalized(target->GetRotation() * rightHandler - direction) * distance * amplifier;
    // With 2 points per meter, a distance of 3 gives 6 points, and a distance of 30 gives 60,
    // which is cut to 20.
    return static_cast<int>(std::clamp(std::nearbyint(distance * static_cast<float>(pointsPerMeter)),
                                       PointsPerMeterMin, PointsPerMeterMax));
}

void LineView::ShowPoints(int shown, int count) {
    std::vector<glm::vec3> points;
    // Divides by count, not by shown, so a growing line uncovers the curve instead of stretching
    // along it. With a count of 10 and 4 shown, t is 0, 0.1, 0.2 and 0.3.
    for (int i = 0; i < shown; i++)
        points.push_back(spline.GetPosition(static_cast<float>(i) / static_cast<float>(count)));
    lineRenderer->SetPoints(std::move(points));
}

void LineView::OnUpdate() {
    if (!source || !target || !lineRenderer) return;
    const int count = UpdateCurve();
    const auto shareOf = [&](float part) {
        return static_cast<int>(std::nearbyint(part * static_cast<float>(count)));
    };
    switch (currentState) {
        case State::AnimationStart:
            ShowPoints(shareOf(Part(currentTime, startAnimationTime)), count);
            currentTime += FrameTime();
            if (Part(currentTime, startAnimationTime) >= 1) currentState = State::Loop;
            break;
        case State::Loop:
            ShowPoints(count, count);
            break;
        case State::AnimationEnd: {
            // The line shrinks towards the target, along its last curve.
            const float left = Part(currentTime, endAnimationTime);
            std::vector<glm::vec3> points = lineRenderer->GetPoints();
            // With a count of 10 and a share of 0.3 left, the last 3 points are kept. The line can
            // hold fewer points than that, for example if it was hidden while still growing, and
            // without the minimum the erase would then reach back before its first point.
            const auto kept = std::min(points.size(), static_cast<size_t>(shareOf(left)));
            points.erase(points.begin(), points.end() - static_cast<ptrdiff_t>(kept));
            lineRenderer->SetPoints(std::move(points));
            currentTime -= FrameTime();
            if (left <= 0) currentState = State::Nothing;
            break;
        }
        case State::Nothing:
            lineRenderer->SetPoints({});
            break;
        case State::None:
            break;
    }
}

void FXEntityWithLineRenderer::Show(engine::Transform& source, engine::Transform& target) {
    if (!lineView) return;
    lineView->Init(&source, &target);
    lineView->Show();
}

void FXEntityWithLineRenderer::StopEmission() {
    if (lineView) lineView->Hide();
    FxEntityWithAlpha::StopEmission();
}

void FXEntityWithLineRenderer::OnPoolRelease() {
    if (lineView) lineView->Reset();
    FxEntityWithAlpha::OnPoolRelease();
}

// percent is a share: 0.5 gives a simulation speed of 5 and half the length along z.
void FXRogueEffectHelper::SetSpeed(float percent) {
    if (system) system->simulationSpeed = percent * 10;
    GetTransform().SetLocalScale({1, 1, percent});
}

void FXVortexEntity::Move(const glm::vec3& newDirection, float speed) {
    direction = newDirection;
    moveSpeed = speed;
    isMoving = true;
}

void FXVortexEntity::OnUpdate() {
    if (!isMoving || !poolSystem->GetGame() || poolSystem->IsPaused()) return;
    // The direction isn't normalized, so its length scales the speed too. With (0, 0, 1), a speed
    // of 4 and a frame of 0.02 seconds, the step is 0.08.
    GetTransform().SetPosition(GetTransform().GetPosition() + direction * moveSpeed * FrameTime());
}

void FXVortexEntity::OnPoolFetch() {
    FXEntity::OnPoolFetch();
    // A reused vortex stays in place until Move() is called.
    isMoving = false;
}

void FXVortexEntity::OnPoolRelease() {
    FXEntity::OnPoolRelease();
    isMoving = false;
}

}  // namespace presentation
