/*
 * Flies a reward's icon from its own place to a target elsewhere on the screen. StartAnimation()
 * chains the stages that Show(), Scale() and Launch() also offer singly: appear, draw back, fly
 * and arrive. Prepare() first stores the icon's place in position0 and the drawn-back place in
 * position1, on which the later stages depend. The target is looked up again at each step of the
 * flight. The chain is kept in currentTween, and the events for arrival and completion are emptied
 * as they are raised, so that destroying the item raises just what is still waiting.
 */
#include "widgets/rewards/RewardItem.h"

#include <glm/geometric.hpp>
#include <utility>

#include "base/diagnostics/Log.h"
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/ScreenPoints.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/Shines.h"
#include "ui/controls/SizeFitters.h"

using engine::Ease;
using ui::RectTransformExtension::FindCamera;
using ui::RectTransformExtension::GetScreenPosition;

namespace widgets {

ENGINE_TYPE(RewardItem);

namespace {

constexpr float showTime = 0.3f, popTime = 0.4f;
constexpr float pause = 0.33f;
constexpr float drawBackTime = 0.3f;
constexpr float drawBackWay = 100;
constexpr float flightTime = 0.5f;
// The chain goes on for this long after the icon's arrival, which leaves the followers time to
// land. The last of 14 followers lands 14 * 0.07 = 0.98 seconds after the icon.
constexpr float afterglow = 1;
constexpr float betweenFollowers = 0.07f;

}  // namespace

// ---- Position and canvas.

void RewardItem::SetText(const std::string& amount) {
    text->SetText(amount);
    ui::TextHelper::FitSizeToContent(*text);
}

void RewardItem::SetViewPosition(const glm::vec2& position) {
    const engine::Screen& screen = engine::Engine::Get().GetScreen();
    // The position is a share of the screen: {0.5, 0.5} on 1920 by 1080 means the pixel {960,
    // 540}. If it can't be converted, the item stays where it is.
    const auto place = engine::ScreenPointToLocal(*GetRect().GetParentRect(),
                                                  position * glm::vec2(screen.width, screen.height),
                                                  FindCamera(GetSceneObject()));
    if (place) GetRect().SetLocalPosition({*place, 0});
}

// Returns the target's position in the space of the icon's parent, or nothing if the target was destroyed.
std::optional<glm::vec2> RewardItem::FindTarget() const {
    if (!targetTransform) return {};
    // The result is in the same space as the icon's local position, so the two can be subtracted
    // and mixed directly.
    return engine::ScreenPointToLocal(*iconTransform->GetParentRect(), GetScreenPosition(*targetTransform),
                                      FindCamera(GetSceneObject()));
}

void RewardItem::ChangeParentToTargetCanvas() {
    // A target outside the user interface has no canvas to move to, so the item stays in its own.
    if (!targetTransform || !engine::As<engine::RectTransform>(targetTransform.Get())) return;
    auto* canvas =
        targetTransform->GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    if (canvas) ChangeParent(canvas->GetRect(), *canvas);
}

void RewardItem::ChangeParent(engine::RectTransform& newParent, engine::Canvas& targetCanvas) {
    engine::SceneObject& canvasObject = targetCanvas.GetSceneObject();
    const bool wasActive = canvasObject.IsActive();
    if (!canvasObject.IsActiveInHierarchy()) base::LogWarning("Canvas is not active!");
    // Activate the canvas, because otherwise it doesn't take its size from the screen.
    canvasObject.SetActive(true);
    // Taken while the item still has its old parent. Converted into the new parent's space, it
    // keeps the item at the same spot on the screen, even if the two canvases use different
    // cameras.
    const glm::vec2 seenAt = GetScreenPosition(GetTransform());
    const auto place = engine::ScreenPointToLocal(newParent, seenAt, FindCamera(canvasObject));
    GetSceneObject().SetParent(&newParent, false);
    GetRect().SetLocalPosition({place.value_or(glm::vec2(0)), 0});
    GetRect().SetLocalScale(glm::vec3(1));
    // The canvas was activated just for measuring and goes back to the state it was found in.
    canvasObject.SetActive(wasActive);
}

// ---- The animation.

engine::Sequence RewardItem::StartAnimation(bool isFastFinish, TypeStartAnimation type, bool isAutoDestroy,
                                            engine::Event<> onStart, engine::Event<> onComplete) {
    const engine::Sequence sequence = Begin(true);
    if (isDead) return sequence;
    // The callback is added to the event, not to the sequence, so that OnDestroyed() still raises
    // it if the item goes before the chain has ended.
    if (onComplete) eventComplete.Add(nullptr, [onComplete = std::move(onComplete)] { onComplete(); });
    // An active item may be drawn once before Prepare() hides the amount.
    if (type != TypeStartAnimation::Static) text->SetAlpha(0);
    // Runs when the sequence starts, not now, so it measures the icon where it is at that moment.
    sequence.AppendCallback(this, [this] { Prepare(); });
    AppendShow(sequence, type, std::move(onStart));
    if (!isFastFinish) sequence.AppendInterval(pause);
    AppendScale(sequence);
    AppendLaunch(sequence);
    sequence.OnComplete(this, [this, isAutoDestroy] { AnimationComplete(isAutoDestroy); });
    return sequence;
}

void RewardItem::Prepare() {
    position0 = position1 = iconTransform->GetLocalPosition();
    if (const auto target = FindTarget()) {
        // With the icon at {0, 0} and the target at {300, 400}, the way back is {-300, -400} with
        // a length of 500, and position1 becomes {-60, -80}.
        const glm::vec2 away = position0 - *target;
        // A vector of almost no length can't be normalized. In that case, and without a target,
        // position1 equals position0 and the icon doesn't draw back.
        if (glm::length(away) > 0.00001f) position1 += glm::normalize(away) * drawBackWay;
    }
    text->SetAlpha(0);
    trailObject->SetActive(false);
}

engine::Sequence RewardItem::Begin(bool skipLastAnimation) {
    const engine::Sequence sequence = engine::MakeSequence();
    // The caller gets a sequence in any case, so it can go on chaining. For a destroyed item it is
    // empty and not stored.
    if (isDead) return sequence;
    // With false, an earlier chain runs on beside the new one, and currentTween follows the new
    // one.
    if (skipLastAnimation) CurrentTweenKill();
    currentTween = sequence;
    return sequence;
}

engine::Sequence RewardItem::Show(bool skipLastAnimation, TypeStartAnimation type) {
    const engine::Sequence sequence = Begin(skipLastAnimation);
    if (isDead) return sequence;
    AppendShow(sequence, type, {});
    sequence.OnComplete(this, [this] { currentTween = {}; });
    return sequence;
}

// Unlike StartAnimation(), this and Launch() don't call Prepare(), so it must have set the
// positions before.
engine::Sequence RewardItem::Scale(bool skipLastAnimation) {
    const engine::Sequence sequence = Begin(skipLastAnimation);
    if (isDead) return sequence;
    AppendScale(sequence);
    sequence.OnComplete(this, [this] { currentTween = {}; });
    return sequence;
}

engine::Sequence RewardItem::Launch(bool skipLastAnimation) {
    const engine::Sequence sequence = Begin(skipLastAnimation);
    if (isDead) return sequence;
    AppendLaunch(sequence);
    sequence.OnComplete(this, [this] { AnimationComplete(false); });
    return sequence;
}

void RewardItem::AppendShow(const engine::Sequence& sequence, TypeStartAnimation type,
                            engine::Event<> onStart) {
    // The object is activated before onStart is raised, so listeners find the item already active.
    // A static item shows its amount at once, without fade or sound, which also undoes the hiding
    // in Prepare().
    sequence.AppendCallback(this, [this, type, onStart = std::move(onStart)] {
        GetSceneObject().SetActive(true);
        if (type == TypeStartAnimation::Static)
            text->SetAlpha(1);
        else
            soundPlayer->Play(showClip.Get());
        onStart();
    });
    if (type == TypeStartAnimation::Static) return;
    sequence.Append(engine::TweenAlpha(text, 1, showTime));
    if (type == TypeStartAnimation::ScaleFade)
        sequence.Join(engine::PunchScale(&GetTransform(), {0.2f, 0.2f, 1}, popTime, 2, 1));
}

// Moves the icon away from the target, to gather momentum, and fades out the amount.
void RewardItem::AppendScale(const engine::Sequence& sequence) {
    sequence
        .Append(engine::TweenScale(&image->GetTransform(), {2, 2, 1}, drawBackTime).SetEase(Ease::InOutCirc))
        .Join(engine::TweenValue(
                  this, 0, 1, drawBackTime,
                  [this](float share) {
                      iconTransform->SetLocalPosition({glm::mix(position0, position1, share), 0});
                  })
                  .SetEase(Ease::InOutCirc))
        .Join(engine::TweenAlpha(text, 0, drawBackTime).SetEase(Ease::Linear));
    if (blackGlow) sequence.Join(engine::TweenAlpha(blackGlow, 0, 0.35f).SetEase(Ease::Linear));
}

void RewardItem::AppendLaunch(const engine::Sequence& sequence) {
    // This happens while the chain is built, before the icon moves. The counterpart is called when
    // the item destroys itself after the flight, or at the latest in OnDestroyed().
    Register();
    // The length of the chain so far is the moment of take-off. The followers are inserted
    // relative to it, because appending would make them wait until the icon has landed.
    const float start = sequence.GetDuration();
    sequence.AppendCallback(this, [this] { TakeOff(); })
        .Append(engine::TweenValue(this, 0, 1, flightTime,
                                   [this](float share) {
                                       Fly(*iconTransform, share, bend);
                                       if (share > 0.95f && sparks) sparks->StopEmitting();
                                   })
                    .SetEase(Ease::InQuad))
        .Join(engine::TweenScale(&image->GetTransform(), {0.5f, 0.5f, 1}, flightTime).SetEase(Ease::InQuad))
        .AppendCallback(this, [this] { Arrive(); })
        .AppendInterval(afterglow);
    AppendFollowers(sequence, start);
}

// The followers spread to both sides, and each makes the counter blink again.
void RewardItem::AppendFollowers(const engine::Sequence& sequence, float start) {
    for (size_t i = 0; i < followers.size(); ++i) {
        const engine::Ref<engine::RectTransform> follower = followers[i];
        const float side = i % 2 == 0 ? -1.0f : 1.0f;
        // The sides alternate and the bends widen: with a bend of 0.2, the first three followers
        // get 0.1, 0.35 and 0.
        const float way = bend + side * 0.05f * static_cast<float>(i + 2);
        const float at = start + betweenFollowers * static_cast<float>(i + 1);
        // The icon plays the arrival sound when it lands. Of the followers, just the last one
        // repeats it, while the others only blink.
        const bool isLast = i + 1 == followers.size();
        sequence.InsertCallback(at, this, [follower] { follower->GetSceneObject().SetActive(true); })
            .Insert(at, engine::TweenValue(this, 0, 1, flightTime,
                                           [this, follower, way](float share) { Fly(*follower, share, way); })
                            .SetEase(Ease::InQuad)
                            .OnComplete(this, [this, follower, isLast] {
                                follower->GetSceneObject().SetActive(false);
                                Blink();
                                if (isLast) soundPlayer->Play(appearClip.Get());
                            }));
    }
}

// Places an icon on its path; share is from 0 to 1. Does nothing if the target was destroyed.
void RewardItem::Fly(engine::RectTransform& flying, float share, float bend) {
    // Looked up at each step, so the path still ends at the target if that moves during the
    // flight.
    const auto target = FindTarget();
    if (!target) return;
    // The flight starts from position1, where drawing back has left the icon.
    const glm::vec2 way = *target - position1;
    // Bends the path towards the middle of the screen, because targets at the edge leave no room outside.
    const float inwards = way.x * way.y < 0 ? -1 : 1;
    // The factor 4 * share * (1 - share) is 0 at both ends and 1 halfway, so bend is the greatest
    // sideways shift as a share of the distance. For a way of {100, 200} and a bend of 0.1, the
    // shift halfway is {-20, 10}.
    const glm::vec2 aside = glm::vec2(-way.y, way.x) * (4 * bend * inwards * share * (1 - share));
    flying.SetLocalPosition({position1 + way * share + aside, 0});
}

void RewardItem::TakeOff() {
    soundPlayer->Play(launchClip.Get());
    trailObject->SetActive(true);
    if (lightEffect) lightEffect->SetActive(false);
    eventMove();
}

void RewardItem::Arrive() {
    image->GetSceneObject().SetActive(false);
    soundPlayer->Play(appearClip.Get());
    Blink();
    // Emptied before it is raised, so that OnDestroyed() can't raise it again for the same
    // listeners.
    std::exchange(eventAppearTarget, {})();
}

void RewardItem::Blink() {
    if (!targetTransform) return;
    if (auto* shine = targetTransform->GetSceneObject().FindComponent<ui::BlinkAndScaleImage>())
        shine->Animate();
}

void RewardItem::AnimationComplete(bool isAutoDestroy) {
    trailObject->SetActive(false);
    text->SetAlpha(1);
    GetTransform().SetLocalScale(glm::vec3(1));
    image->GetSceneObject().SetActive(true);
    // Cleared before the event, so that a listener may start another animation without its handle
    // being lost afterwards.
    currentTween = {};
    std::exchange(eventComplete, {})();
    if (!isAutoDestroy) return;
    // OnDestroyed() calls this again, so a second call must do no harm.
    Unregister();
    engine::Destroy(&GetSceneObject());
}

void RewardItem::CurrentTweenKill() {
    // Raised while currentTween still holds the chain, and also when nothing is running.
    SequenceKilledEvent();
    std::exchange(currentTween, {}).Kill();
}

// ---- Layout and end.

void RewardItem::ForceRebuildLayout() {
    // The preferred width depends on the contents, so the layout has to be up to date before it is
    // read. Axis 0 is the horizontal one.
    engine::RebuildLayoutNow(GetRect());
    Width = engine::GetLayoutSize(GetSceneObject(), 0).preferred;
    GetRect().SetSize(0, Width);
}

void RewardItem::LayoutFix() {
    ForceRebuildLayout();
    const engine::SceneObject* parent = GetSceneObject().GetParent();
    // Hands the width on to the parent, so that its own layout reserves enough room for the item.
    if (auto* element = parent ? parent->FindComponent<engine::LayoutElement>() : nullptr)
        element->SetMinSize(0, Width);
}

void RewardItem::OnStart() {
    if (blackGlow) blackGlow->GetSceneObject().SetActive(toShowBlackGlow);
}

void RewardItem::OnDestroyed() {
    CurrentTweenKill();
    Unregister();
    // Whoever waits for the arrival or the end is called even if the flight was cut short. After a
    // complete flight both events are empty, and nothing happens here.
    std::exchange(eventAppearTarget, {})();
    std::exchange(eventComplete, {})();
    // From now on Begin() returns empty sequences, and the methods that start an animation leave
    // early.
    isDead = true;
}

}  // namespace widgets
