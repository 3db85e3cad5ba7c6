/*
 * Passes requests about the resource and chest panels on to the widgets. Each method of Menus
 * first goes through NoMenus or Brokers::asked, and then acts on the real panel. Home makes the
 * stack on its own object the active one when it is enabled, and brings the resource panel back
 * when asked to adjust it.
 */
#include "Menus.h"

#include "engine/types/DefineType.h"
#include "widgets/rewards/ResourcePanel.h"

ENGINE_TYPE(Home);

void Menus::AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) {
    NoMenus::AdjustResourcePanel(camera, settings);
    widgets::AdjustResourcePanel(camera, settings);
}

void Menus::AdjustChestPanel(const ui::DialogSettings& settings) {
    NoMenus::AdjustChestPanel(settings);
    widgets::AdjustChestPanel(settings);
}

void Menus::ShowResourceWindow(bool openButtonActive, bool interactable) {
    Brokers::asked("ShowResourceWindow");
    widgets::ShowResourceWindow({.openButtonActive = openButtonActive, .interactable = interactable});
}

// The callback is moved into the widget's function and is not called here.
void Menus::HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate) {
    Brokers::asked("HideResourceWindow");
    widgets::HideResourceWindow(returnLayer, std::move(onComplete), animate);
}

void Home::OnEnabled() {
    ui::UIControlStack::ChangeActive(GetSceneObject().FindComponent<ui::UIControlStack>(), false);
}

void Home::AdjustResourcePanel(bool animated) { widgets::ReturnResourcePanel(animated); }
