#pragma once

#include "engine/canvas/Image.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/tweens/Sequence.h"
#include "foundation/audio/UISoundPlayer.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace widgets {

// A picture that pops out, flies to a fixed position in its parent, and is destroyed.
class SimpleFlyingTweener : public ui::UIFlyingRewardBase {
public:
    void ShowAndLaunch();
    // Appends only the flight, without the pop, to another sequence.
    void AppendLaunch(const engine::Sequence& sequence);
    void SetTargetPosition(const glm::vec3& position) { targetPosition = position; }
    // The action runs when the picture has arrived, or when it is destroyed before.
    void SetCompleteAction(engine::Event<> action) { completeAction = std::move(action); }
    void Kill() override { isDead = true; }

    void OnDestroyed() override;

private:
    void Appear();
    void Arrive();
    void Finish();

    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> appearClip, launchClip;
    // The sounds for popping out downwards, to the left and to the right.
    engine::Ref<foundation::ClipPreset> showClip1, showClip2, showClip3;
    engine::Ref<engine::ParticleSystem> sparks;
    engine::Ref<engine::Image> image;
    engine::Ref<engine::SceneObject> trailObject;
    glm::vec3 targetPosition{0};
    engine::Tween currentTween;
    engine::Event<> completeAction;

    ENGINE_CLASS(SimpleFlyingTweener, (ui::UIFlyingRewardBase),
                 (soundPlayer, appearClip, launchClip, showClip1, showClip2, showClip3, sparks, image,
                  trailObject))
};

}  // namespace widgets
