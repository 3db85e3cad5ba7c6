/*
 * Shows and hides the button by switching its object on and off, with an optional slide and fade
 * in between. ShowButton() and HideButton() do nothing if the wanted state is already set or under
 * way, and Animate() replaces the tween in progress.
 */
#include "battle_ui/arrangement/UILevelPlayControl.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UILevelPlayControl);

namespace {

constexpr float seconds = 0.35f;

}  // namespace

glm::vec2 UILevelPlayControl::GetButtonHiddenPosition() const {
    // Half of both heights: a panel 200 high and a button 100 high put the point 150 above the
    // panel's origin.
    const float middle = (controllerRect->GetSize().y + button->GetRect().GetSize().y) / 2;
    return GetRect().ToLocal(controllerRect->ToWorld({0, middle, 0}));
}

void UILevelPlayControl::Animate(float y, float alpha, engine::Ease ease) {
    tweener.Kill();
    tweener = engine::MakeSequence();
    tweener.Append(engine::TweenLocalPosition(&button->GetTransform(), 1, y, seconds).SetEase(ease));
    tweener.Join(engine::TweenAlpha(buttonCanvas, alpha, seconds).SetEase(engine::Ease::Linear));
}

void UILevelPlayControl::HideButton(bool animated) {
    if (IsHidden()) return;
    eventHideBegin();
    if (!animated) return button->GetSceneObject().SetActive(false);
    // The button is still active during the slide, so this flag makes IsHidden() true at once and
    // lets ShowButton() turn it back.
    isHidding = true;
    Animate(GetButtonHiddenPosition().y, 0, engine::Ease::InOutCubic);
    tweener.OnComplete(this, [this] {
        isHidding = false;
        button->GetSceneObject().SetActive(false);
    });
}

void UILevelPlayControl::ShowButton(bool animated) {
    if (!IsHidden()) return;
    isHidding = false;
    tweener.Kill();
    const bool wasOff = !button->GetSceneObject().IsActive();
    button->GetSceneObject().SetActive(true);
    if (!animated) {
        button->GetTransform().SetLocalPosition(glm::vec3(0));
        buttonCanvas->SetAlpha(1);
        return eventShowComplete();
    }
    // A button caught while hiding keeps its position and alpha and returns from there.
    if (wasOff) {
        button->GetTransform().SetLocalPosition({GetButtonHiddenPosition(), 0});
        buttonCanvas->SetAlpha(0);
    }
    Animate(0, 1, engine::Ease::OutBack);
    tweener.OnComplete(this, [this] { eventShowComplete(); });
}

}  // namespace battle_ui
