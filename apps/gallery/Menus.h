#pragma once

#include "StandIns.h"
#include "ui/dialogs/UIControlStack.h"

// Moves the bar with the player's resources, where a scene has it, as the game does.
class Menus : public NoMenus {
public:
    void AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) override;
    void AdjustChestPanel(const ui::DialogSettings& settings) override;
    void ShowResourceWindow(bool openButtonActive, bool interactable) override;
    void HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate) override;
};

// What lies below all dialogs of a scene with a bar. It stands beside their stack, on which screens open.
class Home : public ui::UIControlStackBaseItem {
public:
    void AdjustResourcePanel(bool animated) override;

    void OnEnabled() override;

    ENGINE_CLASS(Home, (ui::UIControlStackBaseItem))
};
