/*
 * Switches between the tasks and the daily gifts. OnStart picks the first tab from the
 * notification marks, and later changes of the slider arrive at the same handler, which swaps the
 * two panels and the title.
 */
#include "meta/daily/TasksAndRewardsDialog.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "widgets/INavigation.h"
#include "widgets/marks/NotificationMarkManager.h"

namespace meta {

ENGINE_TYPE(TasksAndRewardsDialog);

void TasksAndRewardsDialog::OnStart() {
    auto& marks = widgets::NotificationMarkManager::Instance();
    // Gifts come first only if no task is marked: 0 tasks and 1 gift open the gifts, 2 tasks and 1
    // gift the tasks.
    const bool isGiftNext =
        marks[ui::MarkType::Tasks].Count() == 0 && marks[ui::MarkType::DailyReward].Count() > 0;
    toggleSlider->OnValueChanged.Add<&TasksAndRewardsDialog::TabsControlEventTabSelected>(this);
    toggleSlider->SetSlider(isGiftNext, false, false);
    // Called directly so that the panels match the slider from the start; true becomes tab 1, the
    // gifts.
    TabsControlEventTabSelected(isGiftNext);
    if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
        navigation->CancelCurrentNotifications();
    dailyRewards->DailyGiftItemClickedEvent.Add<&TasksAndRewardsDialog::OnDailyGiftItemClick>(this);
}

void TasksAndRewardsDialog::TabsControlEventTabSelected(int tab) {
    const bool isDaily = tab == 1;
    goDaily->SetActive(isDaily);
    goTasks->SetActive(!isDaily);
    const char* const term = isDaily ? "DAILY_REWARDS/CAPTION_LONG" : "TASKS/CAPTION_LONG";
    textTitle->SetText(foundation::Terms::Say(term));
}

}  // namespace meta
