/*
 * Lets the player pick a speed from a panel of buttons. A click travels from the button to
 * Choose() and on to the UIReplayControl, whose change event comes back to UpdateButtons() and
 * refills the buttons. isShowed decides which way Toggle() goes and whether OnUpdate() looks for
 * taps outside.
 */
#pragma once

#include <vector>

#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/controls/UIReplayControl.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/tweens/Sequence.h"
#include "ui/controls/UIButton.h"

namespace battle_ui {

// Declared early because the button refers to the list and the list holds the buttons.
class UISpeedControl;

// A speed in the list of UISpeedControl.
class UISpeedButton : public engine::RectComponent {
public:
    void UpdateView(int newSpeed, bool locked);
    void ChangeSpeed();
    engine::Sequence Show();
    engine::Sequence Hide();

private:
    engine::Ref<engine::CanvasGroup> group;
    engine::Ref<engine::Text> text;
    engine::Ref<engine::SceneObject> lockImage;
    engine::Ref<UISpeedControl> control;
    engine::Ref<ui::UIButton> button;
    int speed = 0;
    bool isLocked = false;
    // The opacity at the end of Show(): 0.7 for a locked speed, otherwise 1.
    float alpha = 1;

    ENGINE_CLASS(UISpeedButton, (engine::RectComponent),
                 (group, text, lockImage, control, button, ChangeSpeed))
};

// The list of speeds, opened by a button. The battle is paused meanwhile. A tap outside closes the list.
class UISpeedControl : public engine::RectComponent {
public:
    void Toggle() { isShowed ? Hide() : Show(); }
    void Show();
    void Hide();
    void UpdateButtons();
    // Called by the buttons of the list.
    void Choose(int speed);

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnEnabled() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override { hub.Clear(); }
    void OnDestroyed() override;

private:
    void Animate(const engine::Sequence& next);

    engine::Ref<UIReplayControl> replayControl;
    engine::Ref<engine::RectTransform> back;
    std::vector<engine::Ref<UISpeedButton>> buttons;
    // Computed in OnStart() from the width of the control, and zero until then.
    glm::vec2 sizeShow{0}, sizeHide{0};
    engine::Sequence transition;
    // Changes when an animation starts, not when it ends, so Toggle() can reverse a running one.
    bool isShowed = false;
    HubSubscriptions hub;

    std::shared_ptr<INetworkBroker> networkBroker;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle::QuestGame> game;
    INJECTED(networkBroker, globalEvents, game)

    ENGINE_CLASS(UISpeedControl, (engine::RectComponent), (replayControl, back, buttons, Toggle))
};

}  // namespace battle_ui
