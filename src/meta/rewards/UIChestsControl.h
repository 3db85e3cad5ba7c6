#pragma once

#include "meta/rewards/ChestInfoItem.h"
#include "ui/controls/FirstGlance.h"
#include "widgets/UITabsWindow.h"

namespace meta {

// The shop of chests: one for stars, the others for gems, each on a tab of its own.
class UIChestsControl : public widgets::UITabsWindow {
public:
    // Opens the shop. Until it closes, the resource panel hides its buttons for the star chest.
    static void OpenWindow(int tab = 0);
    static bool Has() { return static_cast<bool>(Instance); }
    // Sets the tab that OnStart() opens.
    void InitTab(int index) { initTabNum = index; }

    static inline engine::Ref<UIChestsControl> Instance;

    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override;
    void OnFocusChanged(bool isActiveFocus) override;

private:
    void ShowStarChest();

    engine::Ref<ChestInfoItem> starTabItem;
    engine::Ref<ui::FirstGlance> pricesGlance;
    int initTabNum = 0;

    ENGINE_CLASS(UIChestsControl, (widgets::UITabsWindow), (starTabItem, pricesGlance, initTabNum))
};

}  // namespace meta
