#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/input/PointerHandlers.h"
#include "engine/scene/UiEvent.h"
#include "engine/tweens/Ease.h"
#include "engine/tweens/Tween.h"
#include "foundation/audio/UISoundPlayer.h"

namespace ui {

// A button that shrinks while it is pressed and then springs back, even if it isn't interactable.
class UIButton : public engine::RectComponent,
                 public engine::IPointerClickHandler,
                 public engine::IPointerDownHandler,
                 public engine::IPointerUpHandler {
public:
    // Both are raised by a click, m_OnClick first. Screens may replace the handlers of eventClick.
    engine::UiEvent m_OnClick;
    engine::Event<UIButton&> eventClick;
    engine::UiEvent m_OnButtonDown, m_OnButtonUp;

    bool interactable = true;
    // Whether the button and the canvas groups above it are interactable.
    virtual bool IsInteractable() const { return groupsAllowInteraction && interactable; }
    void SetInteractable(bool value) { interactable = value; }

    void SetClickSound(foundation::UISoundPlayer* player, foundation::ClipPreset* clip);
    void SetNewOnClickEvent(const engine::UiEvent& event) { m_OnClick = event; }
    // Shows or hides a waiting indicator on the button.
    void SetWaiterActive(bool isActive);

    // The rectangle that is scaled. By default the button's own.
    engine::Ref<engine::RectTransform> targetTransform;

    void OnPointerClick(engine::PointerEvent& event) final;
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;

    void OnCreated() override;
    void OnEnabled() override { OnCanvasGroupChanged(); }
    void OnDestroyed() override { scaleTweener.Kill(true); }
    void OnCanvasGroupChanged() override;

protected:
    virtual void OnPress();
    // Called when the canvas groups above begin or cease to allow clicks.
    virtual void InternalEvaluateState(bool /*instant*/) {}

private:
    void ScaleTo(const glm::vec3& scale, float seconds, engine::Ease ease);

    engine::Ease easyDown = engine::Ease::OutCubic;
    engine::Ease easyUp = engine::Ease::OutElastic;
    float downSize = 5;  // units by which the button gets narrower and lower
    float timeDown = 0.2f;
    float timeUp = 0.35f;
    engine::Ref<foundation::ClipPreset> clickClip;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<engine::SceneObject> waiter;
    bool groupsAllowInteraction = true;
    float initScale = 1;
    engine::Tween scaleTweener;

    ENGINE_CLASS(UIButton,
                 (engine::RectComponent, engine::IPointerClickHandler, engine::IPointerDownHandler,
                  engine::IPointerUpHandler),
                 (m_OnClick, m_OnButtonDown, m_OnButtonUp, interactable, targetTransform, easyDown, easyUp,
                  downSize, timeDown, timeUp, clickClip, soundPlayer, waiter, SetInteractable,
                  SetWaiterActive))
};

}  // namespace ui
