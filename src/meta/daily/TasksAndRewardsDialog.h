/*
 * Declares a dialog with two tabs, tasks and daily gifts, that claims a clicked gift itself.
 */
#pragma once

#include "meta/daily/DailyGiftController.h"
#include "ui/controls/UIToggleSlider.h"

namespace meta {

class TasksAndRewardsDialog : public ui::UIControl {
public:
    void OnStart() override;

private:
    void TabsControlEventTabSelected(int tab);
    // Passes no onFlight, so this dialog stays open during the claim, whereas DailyGiftDialog
    // hides itself.
    void OnDailyGiftItemClick(DailyGiftItem& item) { item.Claim(false); }

    engine::Ref<DailyGiftController> dailyRewards;
    engine::Ref<ui::UIToggleSlider> toggleSlider;
    engine::Ref<engine::SceneObject> goTasks, goDaily;
    engine::Ref<engine::Text> textTitle;

    ENGINE_CLASS(TasksAndRewardsDialog, (ui::UIControl),
                 (dailyRewards, toggleSlider, goTasks, goDaily, textTitle))
};

}  // namespace meta
