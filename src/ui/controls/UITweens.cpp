/*
 * Supplies the concrete animations: fading, fading with scaling, sliding, scaling and a short
 * blink. Except for the blink, the classes build tweens and set end states for TwoWayTween, which
 * adds delays, activation and completion events. BlinkTween manages its object itself and switches
 * it off after the second fade.
 */
#include "ui/controls/UITweens.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(AlphaTween);
ENGINE_TYPE(AlphaScaleTween);
ENGINE_TYPE(BlinkTween);
ENGINE_TYPE(PositionTween);
ENGINE_TYPE(ScaleTween);

bool AlphaTween::FindParts() {
    // The group is looked up again before each show or hide that is carried out, and SetShown()
    // and SetHidden() then use it without a check.
    canvasGroup = GetSceneObject().FindComponent<engine::CanvasGroup>();
    return canvasGroup != nullptr;
}

engine::Tween AlphaTween::AnimateShow() {
    return engine::TweenAlpha(canvasGroup, finishAlpha, duration).SetEase(showEase);
}
engine::Tween AlphaTween::AnimateHide() {
    return engine::TweenAlpha(canvasGroup, alpha, duration).SetEase(hideEase);
}

bool AlphaScaleTween::FindParts() {
    canvasGroup = GetSceneObject().FindComponent<engine::CanvasGroup>();
    return canvasGroup != nullptr;
}

void AlphaScaleTween::SetLook(float scale, float opacity) {
    GetRect().SetLocalScale(glm::vec3(scale));
    canvasGroup->SetAlpha(opacity);
}

engine::Tween AlphaScaleTween::AnimateShow() {
    return engine::MakeSequence()
        .Append(engine::TweenScale(&GetRect(), finishSize, duration).SetEase(sizeEaseShow))
        .Join(engine::TweenAlpha(canvasGroup, finishAlpha, duration).SetEase(alphaEaseShow));
}
// The scale shrinks to size here, but SetHidden() then puts it back to finishSize, so only the
// opacity differs from the shown state once the hide is complete.
engine::Tween AlphaScaleTween::AnimateHide() {
    return engine::MakeSequence()
        .Append(engine::TweenScale(&GetRect(), size, duration).SetEase(sizeEaseHide))
        .Join(engine::TweenAlpha(canvasGroup, alpha, duration).SetEase(alphaEaseHide))
        .SetEase(sizeEaseHide);
}

void BlinkTween::OnCreated() {
    if (!image) image = GetSceneObject().FindComponent<engine::Graphic>();
}

void BlinkTween::Show(bool isAnimation) {
    if (IsShowing()) return;
    GetSceneObject().SetActive(true);
    if (!image) return;
    image->SetAlpha(0);
    if (!isAnimation) {
        GetSceneObject().SetActive(false);
        return;
    }
    // With the default duration and interval this takes 0.35 + 0.35 + 0.35 = 1.05 seconds after
    // showDelay. Neither EventShowComplete nor EventHideComplete is raised.
    showTween = engine::MakeSequence()
                    .AppendInterval(showDelay)
                    .Append(engine::TweenAlpha(image, 1, duration))
                    .AppendInterval(interval)
                    .Append(engine::TweenAlpha(image, 0, duration))
                    .OnComplete(this, [this] { GetSceneObject().SetActive(false); });
}

void BlinkTween::Kill(bool complete) {
    showTween.Kill(complete);
    GetSceneObject().SetActive(false);
}

void PositionTween::Show(bool isAnimation) {
    if (!IsShowing()) TwoWayTween::Show(isAnimation);
}

void PositionTween::MoveTo(glm::vec2 position, bool isAnimation) {
    Kill(false);
    GetSceneObject().SetActive(true);
    anchoredPosition = position;
    if (isAnimation) {
        // The slide starts from the present position and without showDelay, since neither
        // SetStart() nor SetDelay() is called. AnimateShow() reads anchoredPosition, so that has
        // to be set before.
        showTween = AnimateShow().OnComplete(this, [this] { EndShow(); });
    } else {
        EndShow();
    }
}

glm::vec2 PositionTween::FindHiddenPosition() const {
    const glm::vec2 size = GetRect().GetSize();
    // An object of 200 by 100 that is shown at (10, 20) hides at (10, 100) for FromTop and at
    // (-200, 20) for FromLeft. The size replaces the coordinate and isn't added to it.
    switch (side) {
        case Side::FromTop:
            return {anchoredPosition.x, size.y};
        case Side::FromBottom:
            return {anchoredPosition.x, -size.y};
        case Side::FromLeft:
            return {-size.x, anchoredPosition.y};
        case Side::FromRight:
            return {size.x, anchoredPosition.y};
    }
    return anchoredPosition;
}

engine::Tween PositionTween::AnimateShow() {
    return engine::TweenAnchoredPosition(&GetRect(), anchoredPosition, duration).SetEase(easeShow);
}
engine::Tween PositionTween::AnimateHide() {
    return engine::TweenAnchoredPosition(&GetRect(), FindHiddenPosition(), duration).SetEase(easeHide);
}

engine::Tween ScaleTween::AnimateShow() {
    return engine::TweenScale(&GetRect(), finishSize, duration).SetEase(easeShow);
}
engine::Tween ScaleTween::AnimateHide() {
    // With a size of 0.1 and zAxis off, the target is (0.1, 0.1, 1).
    return engine::TweenScale(&GetRect(), GetHiddenScale(), duration).SetEase(easeHide);
}

}  // namespace ui
