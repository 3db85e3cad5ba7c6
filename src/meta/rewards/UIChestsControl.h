#pragma once

#include "meta/rewards/ChestInfoItem.h"
#include "ui/controls/FirstGlance.h"
#include "widgets/UITabsWindow.h"

namespace meta {

// The shop of chests: one for stars, the others for gems, each on a tab of its own.
class UIChestsControl : public widgets::UITabsWindow {
public:
    // While the shop is open, the chest in the resource panel has no buttons.
    static void OpenWindow(int tab = 0);
    static bool Has() { return static_cast<bool>(Instance); }
    // Call it before OnStart().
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
