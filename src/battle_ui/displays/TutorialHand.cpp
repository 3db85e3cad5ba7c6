/*
 * Plays a looping or single tap: the hand moves from an offset to its place while shrinking, calls
 * ShowAnim() when it is down, and goes back. Disabling stops everything and restores the position.
 */
#include "battle_ui/displays/TutorialHand.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

using engine::Ease;

namespace battle_ui {

ENGINE_TYPE(TutorialHand);

void TutorialHand::OnEnabled() {
    constexpr float down = 0.4f, up = 0.3f;
    missclickFXGO->SetActive(false);
    UIControl::OnEnabled();
    initPosition = handRT->GetAnchoredPosition();
    const glm::vec2 waiting = initPosition + deltaPosition;
    handRT->SetAnchoredPosition(waiting);
    handRT->SetLocalScale(glm::vec3(1));
    tween.Kill();
    tween = engine::MakeSequence()
                .Append(engine::TweenAnchoredPosition(handRT, initPosition, down).SetEase(Ease::InOutQuint))
                .Join(engine::TweenScale(handRT, 1 - deltaScale, down).SetEase(Ease::InOutQuint))
                .AppendCallback(this, [this] { ShowAnim(); })
                .Append(engine::TweenAnchoredPosition(handRT, waiting, up).SetEase(Ease::OutCubic))
                .Join(engine::TweenScale(handRT, 1, up).SetEase(Ease::OutCubic))
                .AppendInterval(IsOnce ? 0.5f : 0.8f);
    if (IsOnce)
        tween.OnComplete(this, [this] { engine::Destroy(&GetSceneObject()); });
    else
        tween.SetLoops(-1);
}

void TutorialHand::OnDisabled() {
    // OnEnabled() reads the resting place from the hand itself, so a position left over from the
    // middle of a tap would shift the next one.
    handRT->SetAnchoredPosition(initPosition);
    tween.Kill();
    tweenMissclick.Kill();
    UIControl::OnDisabled();
}

void TutorialHand::ShowMissclickFX() {
    // Further misses within the 2 seconds neither restart nor prolong the effect.
    if (tweenMissclick.IsActive()) return;
    missclickFXGO->SetActive(true);
    tweenMissclick = engine::CallLater(this, 2, [this] { missclickFXGO->SetActive(false); });
}

}  // namespace battle_ui
