/*
 * Plays the show and hide of a badge with a panel as tween sequences kept in one member, so a new
 * one first finishes the old one. During the slide the panel is a child of the mask, and the
 * callback at the end of each sequence puts it back under the parent that Mask() stored.
 */
#include "ui/controls/BoosterAnimator.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(BoosterAnimator);

using engine::Ease;

void BoosterAnimator::Mask() {
    planeParent = planeRect->GetSceneObject().GetParent();
    planeRect->GetSceneObject().SetParent(maskRect);
    maskRect->GetSceneObject().SetActive(true);
}

void BoosterAnimator::Unmask() {
    planeRect->GetSceneObject().SetParent(planeParent);
    planeRect->GetSceneObject().SetSiblingIndex(0);
}

void BoosterAnimator::AnimateShow() {
    // Finishing the old sequence runs its callback, and so Unmask(). Otherwise Mask() could store
    // the mask itself as planeParent.
    sequence.Kill(true);
    GetSceneObject().SetActive(true);
    circleRect->SetLocalScale(glm::vec3(0.7f));
    circleGroup->SetAlpha(0);
    Mask();
    // Starts one panel width to the left: a panel 200 wide slides from x = -200 to 0.
    planeRect->SetAnchoredPosition({-planeRect->GetSize().x, planeRect->GetAnchoredPosition().y});
    sequence = engine::MakeSequence()
                   .Append(engine::TweenScale(circleRect, 1, 0.4f).SetEase(Ease::OutBounce))
                   .Join(engine::TweenAlpha(circleGroup, 1, 0.2f).SetEase(Ease::Linear))
                   .Append(engine::TweenAnchoredPosition(planeRect, 0, 0, 0.35f).SetEase(Ease::OutBounce));
    sequence.OnComplete(this, [this] {
        Unmask();
        planeRect->SetAnchoredPosition({0, planeRect->GetAnchoredPosition().y});
        maskRect->GetSceneObject().SetActive(false);
    });
}

void BoosterAnimator::AnimateHide() {
    sequence.Kill(true);
    Mask();
    // Reverses the order of the show: the panel slides in for 0.35 s, and then the badge grows and
    // fades for 0.4 s.
    sequence = engine::MakeSequence()
                   .Append(engine::TweenAnchoredPosition(planeRect, 0, -planeRect->GetSize().x, 0.35f)
                               .SetEase(Ease::Linear))
                   .Append(engine::TweenScale(circleRect, {1.5f, 1.5f, 1}, 0.4f).SetEase(Ease::Linear))
                   .Join(engine::TweenAlpha(circleGroup, 0, 0.4f).SetEase(Ease::Linear));
    sequence.OnComplete(this, [this] {
        Unmask();
        GetSceneObject().SetActive(false);
    });
}

}  // namespace ui
