#pragma once

#include <functional>

#include "engine/particles/LineRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/tweens/Sequence.h"
#include "foundation/audio/UISoundPlayer.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace ui {

// What is seen of a flying star.
class StarToChestEffect : public UIFlyingRewardBase {
public:
    // With the one that lets it fly.
    void Kill() override;

    engine::Ref<engine::ParticleSystem> star;
    engine::Ref<engine::TrailRenderer> trail;

    void OnCreated() override { Register(); }
    void OnDestroyed() override { Unregister(); }

private:
    ENGINE_CLASS(StarToChestEffect, (UIFlyingRewardBase), (star, trail))
};

// Lets one star fly into the chest, in one of three ways, and is gone then.
class StarToChestAnimator : public UIFlyingRewardBase {
public:
    // Asked at every moment of the flight, as the place may move. In the space of the animator's parent.
    using Place = std::function<glm::vec2()>;

    // A star of a battle's result: the first three scatter to the lower left, down and to the lower right.
    // The caller plays it.
    engine::Sequence CreateSequence(const glm::vec2& startPoint, Place targetPoint, int starIndex);
    // Scatters by its direction, spinning.
    void InitMove(const glm::vec2& startPoint, Place targetPoint, float animationTime, float delay);
    void InitializeStraightMove(const glm::vec2& startPoint, Place targetPoint, float animationTime);
    void Kill() override {}

    // Of the star at the start, before it flies on, and in the chest.
    glm::vec3 starSize{1}, starSize2{1}, endSize{1};
    // One handler each, set whole.
    engine::Event<> eventLaunch, eventMove, eventEnd;
    // Of the last two ways. Whoever takes it out keeps the star flying when the animator is switched off.
    engine::Sequence animationSequence;

    void OnDisabled() override;

private:
    using Clips = std::vector<engine::Ref<foundation::ClipPreset>>;

    void PrepareStar(const glm::vec2& startPoint);
    void PlaceStar(const glm::vec2& place);
    engine::Tween Scatter(const glm::vec2& from, const glm::vec2& to, float seconds);
    engine::Tween Fly(const glm::vec2& from, Place to, float seconds, engine::Ease ease, int starIndex);
    engine::Tween Resize(const glm::vec3& size, float seconds);
    void Launch(int starIndex);
    void Move(int starIndex);
    void Arrive(int starIndex);
    void PlayClip(const Clips& clips, int starIndex);
    void Finish();

    // By the star's index; later ones sound like the last.
    Clips starLaunchClip, starMoveClip, starEndClip;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<StarToChestEffect> starEffect;

    ENGINE_CLASS(StarToChestAnimator, (UIFlyingRewardBase),
                 (starLaunchClip, starMoveClip, starEndClip, soundPlayer, starEffect, starSize, starSize2,
                  endSize))
};

}  // namespace ui
