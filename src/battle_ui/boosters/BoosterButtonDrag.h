#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectComponent.h"
#include "engine/input/PointerHandlers.h"
#include "engine/tweens/Sequence.h"
#include "ui/timeline/SequenceComposerTresset.h"

namespace battle_ui {

// Lets the player drag the booster button to another place, where it stays for all later battles.
class BoosterButtonDrag : public engine::RectComponent,
                          public engine::IPointerDownHandler,
                          public engine::IPointerUpHandler,
                          public engine::IPotentialDragHandler,
                          public engine::IDragHandler,
                          public engine::IEndDragHandler {
public:
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPotentialDrag(engine::PointerEvent& event) override { event.useDragThreshold = false; }
    void OnDrag(engine::PointerEvent& event) override;
    void OnEndDrag(engine::PointerEvent& event) override;

    void OnEnabled() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    const engine::Canvas& RootCanvas() const;
    // Shows the button at its stored place or, while that is outside the screen, at the nearest place on it.
    void FitToScreen();
    // How far the button has to move to be on the screen and clear of the pause button, in canvas units.
    glm::vec2 FindCorrection() const;
    void FadeArrows(float alpha, float scale, float seconds);
    void ShowArrows();

    engine::Ref<engine::RectTransform> pauseButton;
    // The arrows around the button show that it can be moved.
    engine::Ref<engine::CanvasGroup> arrowsGroup;
    engine::Ref<engine::RectTransform> arrowsRect;
    engine::Ref<ui::timeline::SequenceComposerTresset> arrowsAnimation;

    // True from the first frame on.
    bool isPlaced = false;
    engine::Tween moveTween, arrowsReturn;
    engine::Sequence arrowsTween, arrowsPulse;

    ENGINE_CLASS(BoosterButtonDrag,
                 (engine::RectComponent, engine::IPointerDownHandler, engine::IPointerUpHandler,
                  engine::IPotentialDragHandler, engine::IDragHandler, engine::IEndDragHandler),
                 (pauseButton, arrowsGroup, arrowsRect, arrowsAnimation))
};

}  // namespace battle_ui
