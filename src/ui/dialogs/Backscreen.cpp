/*
 * Drives the fades of the layer and the activation of its camera, canvas and image. A fade starts
 * in InitShow() or InitHide(), which stop the old tween and set isProcess, and clears that flag at
 * its end. A fade-out ends in EndHide(), which also switches the objects off. In SwitchFlow() one
 * tween controls both screens, so their opacities stay matched.
 */
#include "ui/dialogs/Backscreen.h"

#include <cmath>

#include "engine/scene/Camera.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace ui {

ENGINE_TYPE(Backscreen);

namespace {

constexpr float duration = 0.35f;
// An exponent below 1 raises the values between 0 and 1: 0.5 becomes about 0.65, while 0 and 1
// stay as they are.
constexpr float KOEF = 0.625f;

// Returns the opacity that a layer needs below another of opacity x, so that both together reach "wanted".
float Invert(float x, float wanted) { return x < wanted ? (wanted - x) / (1 - x) : 0; }

}  // namespace

void Backscreen::Show(bool isAnimation, const DialogSettings& settings) {
    InitShow(settings);
    const float darkest = settings.BackAlpha;
    if (!isAnimation) {
        SetAlpha(darkest);
        isProcess = false;
        return;
    }
    backTween = engine::TweenValue(this, 0, 1, duration,
                                   [this, darkest](float value) { SetAlpha(GetAlpha(value, darkest)); })
                    .SetEase(engine::Ease::InOutCubic)
                    .OnComplete(this, [this] { isProcess = false; });
}

void Backscreen::Hide(bool isAnimation) {
    InitHide();
    if (!isAnimation) {
        EndHide();
        return;
    }
    // The fade starts from the present opacity, so a hide during a fade-in doesn't jump.
    const float present = backWithHole->GetColor().a;
    backTween = engine::TweenValue(this, 1, 0, duration,
                                   [this, present](float value) { SetAlpha(GetAlpha(value, present)); })
                    .SetEase(engine::Ease::InOutCubic)
                    .OnComplete(this, [this] { EndHide(); });
}

void Backscreen::SwitchFlow(Backscreen& from, bool isAnimation, const DialogSettings& settings) {
    InitShow(settings);
    from.InitHide();
    from.onClick.Clear();
    const float darkest = settings.BackAlpha;
    // The lambdas test this Ref, so that the fade can go on without the other screen.
    const engine::Ref other(&from);
    const auto end = [this, other] {
        isProcess = false;
        if (other) other->EndHide();
    };
    if (!isAnimation) {
        SetAlpha(darkest);
        end();
        return;
    }
    backTween = engine::TweenValue(this, 0, 1, duration,
                                   [this, other, darkest](float value) {
                                       const float alpha = GetAlpha(value, darkest);
                                       SetAlpha(alpha);
                                       // If the settings ask for 0.8 and this screen has reached
                                       // 0.5, the other gets (0.8 - 0.5) / (1 - 0.5) = 0.6.
                                       // Together they cover 1 - 0.5 * 0.4 = 0.8.
                                       if (other) other->SetAlpha(Invert(alpha, darkest));
                                   })
                    .SetEase(engine::Ease::InOutCubic)
                    .OnComplete(this, end);
}

void Backscreen::Complete() {
    if (isProcess) backTween.Kill(true);
}

void Backscreen::SetCanvas(float depth, int order) {
    canvas->GetWorldCamera()->depth = depth;
    canvas->sortingOrder = order;
}

void Backscreen::InitShow(const DialogSettings& settings) {
    backTween.Kill();
    isProcess = true;
    isShow = true;
    canvasGroup->SetBlocksRaycasts(settings.BackBlocksRaycasts);
    BackPrepareOn(settings.Hole);
}

void Backscreen::InitHide() {
    backTween.Kill();
    isProcess = true;
    isShow = false;
    // Taps stay blocked until EndHide(), even if the settings let them through while the screen
    // was shown.
    canvasGroup->SetBlocksRaycasts(true);
}

void Backscreen::EndHide() {
    isProcess = false;
    SetAlpha(0);
    SetObjectsActive(false);
    canvasGroup->SetBlocksRaycasts(false);
}

void Backscreen::BackPrepareOn(const engine::Ref<engine::RectTransform>& hole) {
    // This must come before the activation, or the objects could appear with an old opacity.
    SetAlpha(0);
    SetObjectsActive(true);
    canvas->SetEnabled(true);
    // The lambda keeps its own Refs and checks the hole at each call, so the empty rectangle
    // stands in whenever there is no hole.
    backWithHole->SetFollowRect([hole, none = emptyRectTransform] {
        return RectTransformExtension::GetScreenRectWithPadding(hole ? *hole : *none);
    });
}

void Backscreen::SetObjectsActive(bool value) {
    for (engine::SceneObject* object : {&canvas->GetWorldCamera()->GetSceneObject(),
                                        &canvas->GetSceneObject(), &backWithHole->GetSceneObject()})
        foundation::SetActiveIfNot(object, value);
}

void Backscreen::SetAlpha(float value) { backWithHole->SetColor({1, 1, 1, value}); }

float Backscreen::GetAlpha(float value, float baseAlpha) { return std::pow(value, KOEF) * baseAlpha; }

void Backscreen::OnEnabled() {
    if (uiButton) uiButton->eventClick.Set<&Backscreen::Click>(this);
}

void Backscreen::OnDisabled() {
    if (uiButton) uiButton->eventClick.Clear();
}

}  // namespace ui
