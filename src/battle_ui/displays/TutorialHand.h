#pragma once

#include "engine/tweens/Sequence.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// A hand that taps on what is below it, again and again.
class TutorialHand : public ui::UIControl {
public:
    // Shows the effect of a missed tap for 2 seconds, unless it is already shown.
    void ShowMissclickFX();
    void ShowAnim() { anim->SetActive(true); }

    // Whether the hand is destroyed after a single tap.
    bool IsOnce = false;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::Ref<engine::RectTransform> handRT;
    engine::Ref<engine::SceneObject> anim, missclickFXGO;
    // The offset of the waiting hand from the tapped point, and how much the hand shrinks during a tap.
    glm::vec2 deltaPosition{0};
    float deltaScale = 0.1f;
    glm::vec2 initPosition{0};
    engine::Sequence tween;
    engine::Tween tweenMissclick;

    ENGINE_CLASS(TutorialHand, (ui::UIControl),
                 (handRT, anim, missclickFXGO, IsOnce, deltaPosition, deltaScale, ShowMissclickFX))
};

}  // namespace battle_ui
