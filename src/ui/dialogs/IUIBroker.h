#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/tweens/Sequence.h"
#include "ui/dialogs/DialogSettings.h"

namespace engine {
class Camera;
class Component;
}  // namespace engine

namespace battle_ui {
class SurvivalProgressControl;
class UISurvivalResurrectDialog;
}  // namespace battle_ui

namespace ui {

// Lets dialogs and battles use panels and screens of the menus, whose headers they can't include.
class IUIBroker {
public:
    virtual ~IUIBroker() = default;

    virtual void ShowProfileDialog(engine::Component& screen, const std::string& serverID) = 0;
    virtual void ShowClanBossScreenDialog() = 0;
    virtual void ReturnFromReplayToGame() = 0;
    // Places the resource panel as a dialog's settings demand. The camera is the dialog's.
    virtual void AdjustResourcePanel(engine::Camera& camera, const DialogSettings& settings) = 0;
    virtual void AdjustChestPanel(const DialogSettings& settings) = 0;
    virtual void GemDialogClickOk(battle_ui::UISurvivalResurrectDialog& dialog) = 0;
    virtual void ShowResourceWindow(bool openButtonActive, bool interactable) = 0;
    virtual void HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate) = 0;
    // Returns the animation of a star that flies from a point on the screen into the chest.
    virtual engine::Sequence CreateStarToChest(const glm::vec2& start,
                                               battle_ui::SurvivalProgressControl& control) = 0;
};

}  // namespace ui
