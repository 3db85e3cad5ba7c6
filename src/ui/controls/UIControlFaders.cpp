/*
 * Plays the transitions that UIControl starts. The three faders build a tween in StartShow() and
 * StartHide(): the first changes the alpha, the second also the scale while showing, and the third
 * also the scale and position both ways. UIControlHider needs no tween and switches its object off
 * at once. A hide ends with RiseHideComplete(), which tells the control that it is over.
 */
#include "ui/controls/UIControlFaders.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

ENGINE_TYPE(UIControlFader);
ENGINE_TYPE(UIControlFaderScale);
ENGINE_TYPE(UIControlFaderScalePosition);
ENGINE_TYPE(UIControlHider);

using engine::Ease;

void UIControlFader::OnCreated() {
    TweenFader::OnCreated();
    Subscribe();
}

void UIControlFader::OnDestroyed() {
    TweenFader::OnDestroyed();
    Unsubscribe();
}

engine::Tween UIControlFader::StartShow() {
    // Set before the delay, so that the control stays invisible while it waits.
    group->SetAlpha(0);
    return engine::TweenAlpha(group, 1, 0.35f).SetEase(Ease::InOutCubic).SetDelay(showDelay);
}

engine::Tween UIControlFader::StartHide() {
    return engine::TweenAlpha(group, 0, 0.35f).SetEase(Ease::InOutCubic);
}

void UIControlFader::CompleteHide(bool animated) {
    control->RiseHideComplete(animated);
    // Handlers of the completion may have destroyed the control, so check it again.
    if (control) control->SetActive(false);
}

void UIControlFaderScale::OnCreated() {
    TweenFader::OnCreated();
    if (!targetTransform) targetTransform = &GetTransform();
    // Comes last, when the target that the tweens need is already set.
    Subscribe();
}

void UIControlFaderScale::OnDestroyed() {
    TweenFader::OnDestroyed();
    Unsubscribe();
}

engine::Tween UIControlFaderScale::StartShow() {
    targetTransform->SetLocalScale(glm::vec3(minScaleSize));
    group->SetAlpha(0);
    // Scale and alpha start together after the delay. OutBack takes the scale a little past 1
    // before it settles.
    return engine::MakeSequence()
        .AppendInterval(showDelay)
        .Append(engine::TweenScale(targetTransform, 1, scaleDuration).SetEase(Ease::OutBack))
        .Join(engine::TweenAlpha(group, 1, fadeDuration).SetEase(Ease::InOutCubic));
}

engine::Tween UIControlFaderScale::StartHide() {
    return engine::TweenAlpha(group, 0, fadeDuration).SetEase(Ease::InOutCubic);
}

void UIControlFaderScale::SetShown() {
    targetTransform->SetLocalScale(glm::vec3(1));
    group->SetAlpha(1);
}

void UIControlFaderScalePosition::OnCreated() {
    TweenFader::OnCreated();
    if (!targetTransform) targetTransform = &GetTransform();
    Subscribe();
}

void UIControlFaderScalePosition::OnDestroyed() {
    TweenFader::OnDestroyed();
    Unsubscribe();
}

void UIControlFaderScalePosition::SetNormalizedValue(float value) {
    // Stored unclamped, as this is the field that the tween in Animate() changes.
    normalizedValue = value;
    if (!targetTransform) return;
    // Clamped, because the tween overshoots its end, and the dialog would fly past its place.
    const float way = std::clamp(value, 0.0f, 1.0f);
    const auto* canvas = GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    const glm::vec2 place = IsAttached() && canvas ? FindPlace(*canvas, way) : glm::vec2(0);
    targetTransform->SetLocalPosition({place, 0});
    const float smallest = IsAttached() ? minScaleSize : minScaleSizeSimple;
    // Goes from the smallest scale to full size: if the smallest is 0.2, halfway gives 0.2 + 0.8 *
    // 0.5 = 0.6.
    targetTransform->SetLocalScale(glm::vec3(smallest + (1 - smallest) * way));
}

glm::vec2 UIControlFaderScalePosition::FindPlace(const engine::Canvas& canvas, float way) const {
    if (!attachTransform) return glm::vec2(0);
    // Other canvases have a world of their own, so start from the object's place on the screen.
    const engine::Camera* camera = canvas.IsOverlay() ? nullptr : canvas.GetWorldCamera();
    const glm::vec2 pixel = RectTransformExtension::GetScreenPosition(*attachTransform);
    // The offset shrinks to zero as the dialog opens: from (200, 100), a way of 0.25 leaves (150,
    // 75). A point that can't be converted counts as the origin.
    return engine::ScreenPointToLocal(canvas.GetRect(), pixel, camera).value_or(glm::vec2(0)) * (1 - way);
}

// Alpha and value run side by side after the delay. The value goes through SetNormalizedValue(),
// which finds the place anew on each step, so the dialog follows an attached object that moves.
engine::Sequence UIControlFaderScalePosition::Animate(float delay, float end) {
    const bool isAttached = IsAttached();
    const auto alpha = engine::TweenAlpha(group, end, isAttached ? fadeDuration : fadeDurationSimple)
                           .SetEase(isAttached ? Ease::OutBack : Ease::InOutCubic);
    const auto value = engine::Engine::Get()
                           .tweens
                           .To(this, &UIControlFaderScalePosition::normalizedValue,
                               &UIControlFaderScalePosition::SetNormalizedValue, end,
                               isAttached ? scaleDuration : scaleDurationSimple)
                           .SetEase(Ease::OutBack);
    return engine::MakeSequence().AppendInterval(delay).Append(alpha).Join(value);
}

engine::Tween UIControlFaderScalePosition::StartShow() {
    isProcessShow = true;
    SetNormalizedValue(0);
    group->SetAlpha(0);
    return Animate(showDelay, 1);
}

engine::Tween UIControlFaderScalePosition::StartHide() {
    isProcessShow = false;
    // Begins from the fully shown state, even if a show was still running.
    SetNormalizedValue(1);
    group->SetAlpha(1);
    return Animate(0, 0);
}

void UIControlFaderScalePosition::SetShown() {
    isProcessShow = true;
    SetNormalizedValue(1);
    group->SetAlpha(1);
}

void UIControlFaderScalePosition::SetHidden() {
    isProcessShow = false;
    SetNormalizedValue(0);
    group->SetAlpha(0);
}

void UIControlHider::OnEnabled() {
    control->HideEvent.Add<&UIControlHider::HideHandler>(this);
    control->ShowEvent.Add<&UIControlHider::ShowHandler>(this);
    // A control that was hidden before this was enabled raised its HideEvent too early for the
    // handler, so catch up here.
    if (control->IsHidden()) HideHandler(*control, false);
}

void UIControlHider::OnDisabled() {
    if (!control) return;
    control->HideEvent.Remove<&UIControlHider::HideHandler>(this);
    control->ShowEvent.Remove<&UIControlHider::ShowHandler>(this);
}

void UIControlHider::HideHandler(UIControl& hidden, bool animated) {
    // This also unsubscribes the handlers through OnDisabled(). UIControl::Show() activates the
    // object before it raises ShowEvent, so they are back in time.
    GetSceneObject().SetActive(false);
    hidden.RiseHideComplete(animated);
}

}  // namespace ui
