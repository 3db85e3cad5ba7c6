#pragma once

#include "engine/canvas/Image.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/text/Text.h"
#include "engine/tweens/Sequence.h"
#include "foundation/audio/UISoundPlayer.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace widgets {

// How an item comes into view: at once, by its amount alone, or with a pop.
enum class TypeStartAnimation { Static, Fade, ScaleFade };

// Something that the player gets: shows its amount, draws back, and flies into the counter for it. A target
// may move meanwhile. The phases can also be run one by one.
class RewardItem : public ui::UIFlyingRewardBase {
public:
    void SetTargetTransform(engine::Transform& transform) { targetTransform = &transform; }
    void SetText(const std::string& amount);
    void SetTextColor(const engine::Color& color) { text->SetColor(color); }
    // A dark halo behind the icon. Set before it appears.
    void SetBlackGlow(bool value) { toShowBlackGlow = value; }
    // Fractions of the screen.
    void SetViewPosition(const glm::vec2& position);

    // Without a visible jump. In the first case the canvas is that of a target that lies on one.
    void ChangeParentToTargetCanvas();
    void ChangeParent(engine::RectTransform& newParent, engine::Canvas& targetCanvas);

    // All of it; a fast one doesn't wait before it flies. Its end is told as by eventComplete. Empty for a
    // dead one, as are the phases.
    engine::Sequence StartAnimation(bool isFastFinish, TypeStartAnimation type, bool isAutoDestroy,
                                    engine::Event<> onStart = {}, engine::Event<> onComplete = {});
    // Where it starts from and draws back to, before phases that are run one by one.
    void Prepare();
    engine::Sequence Show(bool skipLastAnimation, TypeStartAnimation type);
    engine::Sequence Scale(bool skipLastAnimation);
    engine::Sequence Launch(bool skipLastAnimation);

    void CurrentTweenKill();
    void Kill() override { isDead = true; }

    // Makes the item as wide as what it shows, and where items stand in a row, its place, too.
    void ForceRebuildLayout();
    void LayoutFix();
    float GetWidth() const { return Width; }

    // Raised once each, also when the item is destroyed before: it has reached the target; it is over.
    engine::Event<> eventAppearTarget, eventComplete;
    engine::Event<> eventMove;

    void OnStart() override;
    void OnDestroyed() override;

private:
    std::optional<glm::vec2> FindTarget() const;
    void Fly(engine::RectTransform& flying, float share, float bend);

    engine::Sequence Begin(bool skipLastAnimation);
    void AppendShow(const engine::Sequence& sequence, TypeStartAnimation type, engine::Event<> onStart);
    void AppendScale(const engine::Sequence& sequence);
    void AppendLaunch(const engine::Sequence& sequence);
    void AppendFollowers(const engine::Sequence& sequence, float start);
    void TakeOff();
    void Arrive();
    void Blink();
    void AnimationComplete(bool isAutoDestroy);

    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> appearClip, launchClip, showClip;
    engine::Ref<engine::RectTransform> iconTransform;
    engine::Ref<engine::SceneObject> trailObject;
    engine::Ref<engine::ParticleSystem> sparks;
    engine::Ref<engine::SceneObject> lightEffect;
    engine::Ref<engine::Text> text;
    engine::Ref<engine::Image> image;
    engine::Ref<engine::Image> blackGlow;
    bool toShowBlackGlow = true;
    // How far the way bends aside, as a share of its length.
    float bend = 0;
    // More of the same that flies behind, each on a way of its own.
    std::vector<engine::Ref<engine::RectTransform>> followers;

    engine::Tween currentTween;
    engine::Ref<engine::Transform> targetTransform;
    float Width = 0;

    ENGINE_CLASS(RewardItem, (ui::UIFlyingRewardBase),
                 (soundPlayer, appearClip, launchClip, showClip, iconTransform, trailObject, sparks,
                  lightEffect, text, image, blackGlow, toShowBlackGlow, bend, followers))
};

}  // namespace widgets
