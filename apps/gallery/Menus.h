#pragma once

#include "StandIns.h"
#include "ui/dialogs/UIControlStack.h"

// Moves the resource panel of a scene as the game does.
class Menus : public NoMenus {
public:
    void AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) override;
    void AdjustChestPanel(const ui::DialogSettings& settings) override;
    void ShowResourceWindow(bool openButtonActive, bool interactable) override;
    void HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate) override;
};

// The item below all dialogs, for scenes with a resource panel. Its object has to have a UIControlStack.
class Home : public ui::UIControlStackBaseItem {
public:
    void AdjustResourcePanel(bool animated) override;

    void OnEnabled() override;

    ENGINE_CLASS(Home, (ui::UIControlStackBaseItem))
};
