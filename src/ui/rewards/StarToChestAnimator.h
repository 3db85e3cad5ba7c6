#pragma once

#include <functional>

#include "engine/particles/LineRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/tweens/Sequence.h"
#include "foundation/audio/UISoundPlayer.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace ui {

// The visible part of a flying star.
class StarToChestEffect : public UIFlyingRewardBase {
public:
    // Destroys the star together with its animator.
    void Kill() override;

    engine::Ref<engine::ParticleSystem> star;
    engine::Ref<engine::TrailRenderer> trail;

    void OnCreated() override { Register(); }
    void OnDestroyed() override { Unregister(); }

private:
    ENGINE_CLASS(StarToChestEffect, (UIFlyingRewardBase), (star, trail))
};

// Lets one star fly into the chest in one of three ways, and then destroys itself.
class StarToChestAnimator : public UIFlyingRewardBase {
public:
    // Returns the target, in the animator's own space. Called repeatedly, because it may move.
    using Place = std::function<glm::vec2()>;

    // For the stars of a battle's result. The first three scatter to the lower left, down, and to the lower
    // right. The caller plays the sequence.
    engine::Sequence CreateSequence(const glm::vec2& startPoint, Place targetPoint, int starIndex);
    // The star scatters in typeDirection and spins.
    void InitMove(const glm::vec2& startPoint, Place targetPoint, float animationTime, float delay);
    void InitializeStraightMove(const glm::vec2& startPoint, Place targetPoint, float animationTime);
    void Kill() override {}

    // The size of the star at the start, on the way, and in the chest.
    glm::vec3 starSize{1}, starSize2{1}, endSize{1};
    // Each has a single handler: use Set(), not Add().
    engine::Event<> eventLaunch, eventMove, eventEnd;
    // The running flight, unless CreateSequence() has started it. OnDisabled() completes it. To let the star
    // fly on instead, a caller may move the sequence out.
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

    // The sounds for each star, by its index. Further stars use the last sound.
    Clips starLaunchClip, starMoveClip, starEndClip;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<StarToChestEffect> starEffect;

    ENGINE_CLASS(StarToChestAnimator, (UIFlyingRewardBase),
                 (starLaunchClip, starMoveClip, starEndClip, soundPlayer, starEffect, starSize, starSize2,
                  endSize))
};

}  // namespace ui
