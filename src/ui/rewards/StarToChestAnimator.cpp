/*
 * Builds the flight of one star as a sequence of tweens and callbacks. PrepareStar() hides the
 * star at its start, Launch() shows it, Move() turns on the trail, Fly() steers to the target, and
 * Arrive() raises eventEnd. An interval then leaves time for the trail before the object destroys
 * itself. CreateSequence() hands its sequence to the caller, while the other two flights store
 * theirs in animationSequence, which OnDisabled() completes.
 */
#include "ui/rewards/StarToChestAnimator.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtx/rotate_vector.hpp>
#include <utility>

#include "engine/Engine.h"
#include "engine/core/Random.h"
#include "engine/scene/Layers.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/rewards/StarsToChestAnimator.h"

using engine::Ease;

namespace ui {

ENGINE_TYPE(StarToChestEffect);
ENGINE_TYPE(StarToChestAnimator);

namespace {

// Seconds in which the trail fades.
constexpr float afterglow = 0.5f;

// The layer is stored in each object, so the whole subtree is walked.
void SetLayer(engine::SceneObject& object, uint8_t layer) {
    object.layer = layer;
    for (const auto& child : object.GetChildren()) SetLayer(*child, layer);
}

}  // namespace

// A star in a fan takes the whole fan with it, including the other stars. For a single star,
// StopAnimation() comes before Destroy(), so SequenceKilledEvent is raised first.
void StarToChestEffect::Kill() {
    if (auto* fan = GetSceneObject().FindComponentAbove<StarsToChestAnimator>(engine::Look::InactiveToo))
        engine::Destroy(&fan->GetSceneObject());
    auto* animator = GetSceneObject().FindComponentAbove<StarToChestAnimator>(engine::Look::InactiveToo);
    if (!animator) return;
    animator->StopAnimation();
    engine::Destroy(&animator->GetSceneObject());
}

void StarToChestAnimator::PrepareStar(const glm::vec2& startPoint) {
    engine::SceneObject& star = starEffect->GetSceneObject();
    SetLayer(star, engine::Engine::Get().layers.Find("Chest3DUI"));
    star.SetParent(this, false);
    // Scale and position are local, so they are set after the star has its new parent.
    star.GetTransform().SetLocalScale(starSize);
    PlaceStar(startPoint);
    starEffect->trail->SetEnabled(false);
    star.SetActive(false);
}

void StarToChestAnimator::PlaceStar(const glm::vec2& place) {
    starEffect->GetTransform().SetLocalPosition({place, 0});
}

// ---- The three kinds of flight.

engine::Sequence StarToChestAnimator::CreateSequence(const glm::vec2& startPoint, Place targetPoint,
                                                     int starIndex) {
    PrepareStar(startPoint);
    // Index 0 turns (-1, 0) by 60 degrees to about (-0.5, -0.87), index 1 by 90 degrees to (0,
    // -1), index 2 by 120 degrees to about (0.5, -0.87).
    const float angle = glm::radians(30.0f * static_cast<float>(starIndex + 2));
    const glm::vec2 scattered = startPoint + glm::rotate(glm::vec2(-1, 0), angle) * unitSphereCoeff;
    // The duration is fixed here from the target's present place, even if the target moves later.
    // At 0.00125 seconds a unit, 800 units take 1 second.
    const float flight = glm::distance(targetPoint(), scattered) * distanceSpeedCoeff;
    const engine::Sequence sequence =
        engine::MakeSequence()
            .AppendCallback(this, [this, starIndex] { Launch(starIndex); })
            .Append(Scatter(startPoint, scattered, FREEZE_TIME))
            .Join(Resize(starSize2, FREEZE_TIME))
            .AppendCallback(this, [this, starIndex] { Move(starIndex); })
            .Insert(FREEZE_TIME, Fly(scattered, std::move(targetPoint), flight, Ease::InQuad, starIndex))
            .Insert(FREEZE_TIME, Resize(endSize, flight))
            .AppendInterval(afterglow);
    sequence.OnComplete(this, [this] { engine::Destroy(&GetSceneObject()); });
    return sequence;
}

void StarToChestAnimator::InitMove(const glm::vec2& startPoint, Place targetPoint, float animationTime,
                                   float delay) {
    PrepareStar(startPoint);
    position0 = startPoint;
    // The scatter point is fixed here, so typeDirection must be set before the call.
    position1 = GetTarget(typeDirection, startPoint);
    const float turn = engine::RandomFloat(160, 200);
    starEffect->star->orbit = engine::RandomInt(0, 100) <= 50 ? -turn : turn;
    // With a delay of 0.5, a FREEZE_TIME of 0.8 and an animationTime of 1, the star launches at
    // 0.5, flies from 1.3 to 2.3 and changes to endSize from 1.8 on.
    animationSequence =
        engine::MakeSequence()
            .AppendInterval(delay)
            .AppendCallback(this, [this] { Launch(0); })
            .Append(Scatter(position0, position1, FREEZE_TIME))
            .AppendCallback(this, [this] { Move(0); })
            .Append(Fly(position1, std::move(targetPoint), animationTime, Ease::InOutQuad, 0))
            .Insert(delay + FREEZE_TIME + animationTime / 2, Resize(endSize, animationTime / 2))
            .AppendInterval(afterglow);
    animationSequence.OnComplete(this, [this] { Finish(); });
}

void StarToChestAnimator::InitializeStraightMove(const glm::vec2& startPoint, Place targetPoint,
                                                 float animationTime) {
    PrepareStar(startPoint);
    const float half = animationTime / 2;
    // The flight is inserted at 0 and runs beside the resizing. Move() follows the first Resize(),
    // so the trail and eventMove come halfway: after 0.5 seconds if animationTime is 1.
    animationSequence =
        engine::MakeSequence()
            .AppendCallback(this, [this] { Launch(0); })
            .Append(Resize(starSize2, half))
            .AppendCallback(this, [this] { Move(0); })
            .Insert(0, Fly(startPoint, std::move(targetPoint), animationTime, Ease::InOutQuad, 0))
            .Insert(half, Resize(endSize, half))
            .AppendInterval(afterglow);
    animationSequence.OnComplete(this, [this] { Finish(); });
}

// ---- Parts of a flight.

engine::Tween StarToChestAnimator::Scatter(const glm::vec2& from, const glm::vec2& to, float seconds) {
    return engine::TweenValue(this, 0, 1, seconds,
                              [this, from, to](float share) { PlaceStar(glm::mix(from, to, share)); })
        .SetEase(Ease::OutCirc);
}

engine::Tween StarToChestAnimator::Fly(const glm::vec2& from, Place to, float seconds, Ease ease,
                                       int starIndex) {
    // The target is asked for at each step, so the star follows it and ends exactly on it when
    // share reaches 1.
    return engine::TweenValue(
               this, 0, 1, seconds,
               [this, from, to = std::move(to)](float share) { PlaceStar(glm::mix(from, to(), share)); })
        .SetEase(ease)
        .OnComplete(this, [this, starIndex] { Arrive(starIndex); });
}

engine::Tween StarToChestAnimator::Resize(const glm::vec3& size, float seconds) {
    return engine::TweenScale(&starEffect->GetTransform(), size, seconds).SetEase(Ease::Linear);
}

void StarToChestAnimator::Launch(int starIndex) {
    // While the object is inactive, the star and the sound are skipped, but the event is still
    // raised.
    if (IsActive()) {
        starEffect->GetSceneObject().SetActive(true);
        PlayClip(starLaunchClip, starIndex);
    }
    eventLaunch();
}

void StarToChestAnimator::Move(int starIndex) {
    if (IsActive()) {
        PlayClip(starMoveClip, starIndex);
        starEffect->trail->SetEnabled(true);
    }
    eventMove();
}

void StarToChestAnimator::Arrive(int starIndex) {
    if (IsActive()) PlayClip(starEndClip, starIndex);
    // The event is emptied before its handler runs, so a later OnDisabled() can't raise it a
    // second time.
    std::exchange(eventEnd, {})();
    starEffect->star->GetSceneObject().SetActive(false);
}

void StarToChestAnimator::PlayClip(const Clips& clips, int starIndex) {
    // With 3 clips, index 5 plays the clip at index 2. An empty list plays nothing.
    if (!clips.empty()) soundPlayer->Play(clips[std::min<size_t>(starIndex, clips.size() - 1)].Get());
}

void StarToChestAnimator::Finish() {
    // Cleared first, so that an OnDisabled() after this finds no flight to complete.
    animationSequence = {};
    engine::Destroy(&GetSceneObject());
}

void StarToChestAnimator::OnDisabled() {
    // The field is emptied before the sequence completes. eventEnd comes second: if completion has
    // already raised it through Arrive(), the line below has nothing left to raise.
    std::exchange(animationSequence, {}).Kill(true);
    std::exchange(eventEnd, {})();
}

}  // namespace ui
