#pragma once

#include "engine/canvas/Image.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/text/Text.h"
#include "engine/tweens/Sequence.h"
#include "foundation/audio/UISoundPlayer.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace widgets {

// How an item appears: immediately, by fading in its amount, or also with a pop.
enum class TypeStartAnimation { Static, Fade, ScaleFade };

// A reward that shows its amount, draws back, and flies to its counter, even if that moves. The phases can
// also be run one by one.
class RewardItem : public ui::UIFlyingRewardBase {
public:
    void SetTargetTransform(engine::Transform& transform) { targetTransform = &transform; }
    void SetText(const std::string& amount);
    void SetTextColor(const engine::Color& color) { text->SetColor(color); }
    // Sets whether there is a dark halo behind the icon. Call this before the item appears.
    void SetBlackGlow(bool value) { toShowBlackGlow = value; }
    // Fractions of the screen.
    void SetViewPosition(const glm::vec2& position);

    // These two move the item to the target's canvas, or to another one, without a visible jump.
    void ChangeParentToTargetCanvas();
    void ChangeParent(engine::RectTransform& newParent, engine::Canvas& targetCanvas);

    // Runs Prepare() and the phases Show(), Scale() and Launch(). isFastFinish skips the pause before the
    // flight. onComplete is called like eventComplete. After Kill() the returned sequences are empty.
    engine::Sequence StartAnimation(bool isFastFinish, TypeStartAnimation type, bool isAutoDestroy,
                                    engine::Event<> onStart = {}, engine::Event<> onComplete = {});
    // Sets the current position as the start of the flight. Call this before Show(), Scale() or Launch().
    void Prepare();
    engine::Sequence Show(bool skipLastAnimation, TypeStartAnimation type);
    engine::Sequence Scale(bool skipLastAnimation);
    engine::Sequence Launch(bool skipLastAnimation);

    void CurrentTweenKill();
    void Kill() override { isDead = true; }

    // These two fit the item's width to its content. LayoutFix() also fits its cell in a row of items.
    void ForceRebuildLayout();
    void LayoutFix();
    float GetWidth() const { return Width; }

    // Raised when the item reaches the target, and after the last phase; at the latest when it is destroyed.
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
    // How far the path bends to the side, as a fraction of its length.
    float bend = 0;
    // More icons that fly behind the first, each on its own path.
    std::vector<engine::Ref<engine::RectTransform>> followers;

    engine::Tween currentTween;
    engine::Ref<engine::Transform> targetTransform;
    float Width = 0;

    ENGINE_CLASS(RewardItem, (ui::UIFlyingRewardBase),
                 (soundPlayer, appearClip, launchClip, showClip, iconTransform, trailObject, sparks,
                  lightEffect, text, image, blackGlow, toShowBlackGlow, bend, followers))
};

}  // namespace widgets
