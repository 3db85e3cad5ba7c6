#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"
#include "meta/store/UIGoldShopWindow.h"
#include "shell/main/ButtonsPanel.h"
#include "shell/main/ModeWindow.h"
#include "shell/notices/InGameNotificationManager.h"
#include "widgets/UITabsWindow.h"

namespace shell {

// The parts of the main screen. Moves them out of the areas that a notch or rounded corners hide.
class MainCanvas : public engine::RectComponent {
public:
    widgets::UITabsWindow& Tabs() const { return *tabsWindow; }
    ModeWindow& Modes() const { return *modeWindow; }
    meta::UIGoldShopWindow& Store() const { return *storeWindow; }
    ButtonsPanel& Buttons() const { return *buttonsPanel; }
    InGameNotificationManager& Notifications() const { return *notifications; }
    engine::Camera& GetCamera() const { return *uiCamera; }

    void OnStart() override;

private:
    engine::Ref<engine::Camera> uiCamera;
    engine::Ref<widgets::UITabsWindow> tabsWindow;
    engine::Ref<ModeWindow> modeWindow;
    engine::Ref<meta::UIGoldShopWindow> storeWindow;
    engine::Ref<ButtonsPanel> buttonsPanel;
    engine::Ref<InGameNotificationManager> notifications;
    // The area for the pages of the tabs.
    engine::Ref<engine::RectTransform> workPlaceRect;

    ENGINE_CLASS(MainCanvas, (engine::RectComponent),
                 (uiCamera, tabsWindow, modeWindow, storeWindow, buttonsPanel, notifications, workPlaceRect))
};

}  // namespace shell
