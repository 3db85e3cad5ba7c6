#pragma once

#include "engine/tweens/Sequence.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// A hand that presses on what is below it, again and again.
class TutorialHand : public ui::UIControl {
public:
    // For 2 seconds; a call meanwhile changes nothing.
    void ShowMissclickFX();
    void ShowAnim() { anim->SetActive(true); }

    // It presses once and is gone.
    bool IsOnce = false;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::Ref<engine::RectTransform> handRT;
    engine::Ref<engine::SceneObject> anim, missclickFXGO;
    // How it waits for the next press.
    glm::vec2 deltaPosition{0};
    float deltaScale = 0.1f;
    glm::vec2 initPosition{0};
    engine::Sequence tween;
    engine::Tween tweenMissclick;

    ENGINE_CLASS(TutorialHand, (ui::UIControl),
                 (handRT, anim, missclickFXGO, IsOnce, deltaPosition, deltaScale, ShowMissclickFX))
};

}  // namespace battle_ui
