#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/tweens/Sequence.h"
#include "ui/controls/UIButton.h"

namespace battle_ui {

// The Play button. It comes up from behind the cards when the squad can play.
class UILevelPlayControl : public engine::RectComponent {
public:
    bool IsHidden() const { return isHidding || !button->GetSceneObject().IsActive(); }
    void HideButton(bool animated);
    void ShowButton(bool animated);
    // In the control's own space.
    glm::vec2 GetButtonHiddenPosition() const;

    engine::Event<> eventHideBegin, eventShowComplete;

    void OnCreated() override { HideButton(false); }
    void OnDestroyed() override { tweener.Kill(); }

private:
    void Animate(float y, float alpha, engine::Ease ease);

    engine::Sequence tweener;
    bool isHidding = false;

    // The panel behind which the button waits.
    engine::Ref<engine::RectTransform> controllerRect;
    engine::Ref<engine::CanvasGroup> buttonCanvas;
    engine::Ref<ui::UIButton> button;

    ENGINE_CLASS(UILevelPlayControl, (engine::RectComponent), (controllerRect, buttonCanvas, button))
};

}  // namespace battle_ui
