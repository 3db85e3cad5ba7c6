/*
 * Fills the list with one row for each daily task, stacked from the top in the manager's order,
 * and shows how many are rewarded. An update first drops the rows of a former account, then finds
 * or creates the row of each task and places it. Rows are cached by task id, so a new order moves
 * existing rows instead of building others.
 */
#include "meta/daily/UITasksControl.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/tutorial/TutorialMenu.h"
#include "net/account/Account.h"
#include "net/daily/DailyTasksManager.h"

using net::Account;

namespace meta {

ENGINE_TYPE(UITasksControl);

void UITasksControl::OnCreated() {
    BaseView::OnCreated();
    Follow(net::DailyTasksManager::eventTasksUpdated);
}

void UITasksControl::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    // A row points at a task of the account it was made for, so it must not be found again for a
    // task of another account.
    if (account.lock() != Account::Instance) {
        for (const auto& [id, item] : std::exchange(items, {})) engine::Destroy(&item->GetSceneObject());
        account = Account::Instance;
    }
    constexpr int32_t allOfADay = 6;
    const net::DailyTasksManager& manager = *Account::Instance->tasksManager;
    const int32_t rewarded = manager.RewardedCount();
    taskBonusProgress->Init(rewarded, std::ssize(manager.tasks));
    const char* const term = rewarded >= allOfADay ? "TASKS_CONTROL/TITLE2" : "TASKS_CONTROL/TITLE1";
    title->SetText(foundation::Terms::Say(term));
    resetTimer->SetTargetTime(manager.TasksResetTime, false);

    const float height = itemPrefab->GetRect().GetSize().y;
    const float step = height + spacing;
    // No gap follows the last row. With height 100, spacing 60, padding 20 and 3 tasks, this is 20
    // + 3 * 160 - 60 = 440.
    content->SetSize(1, paddingTop + step * static_cast<float>(manager.tasks.size()) - spacing);
    float top = paddingTop;
    for (const auto& task : manager.tasks) {
        UITaskItem& item = GetItem(*task);
        item.UpdateData();
        // Half a height leads to the row's middle: in the same example, the rows are at -70, -230
        // and -390.
        item.GetRect().SetAnchoredPosition({0, -top - height / 2});
        top += step;
    }
    if (TutorialMenu::Instance) TutorialMenu::Instance->TasksHint(*this);
}

// Goes by the order of the tasks, because the map sorts its rows by id.
UITaskItem* UITasksControl::GetFirstItem() const {
    const auto& tasks = Account::Instance->tasksManager->tasks;
    const auto found = tasks.empty() ? items.end() : items.find(tasks.front()->Id);
    return found == items.end() ? nullptr : found->second.Get();
}

UITaskItem& UITasksControl::GetItem(net::DailyTask& task) {
    // An unknown id gets an empty entry here, which the new row then fills through the reference.
    engine::Ref<UITaskItem>& item = items[task.Id];
    if (!item) {
        item = &engine::Instantiate(itemPrefab, content.Get());
        item->GetSceneObject().SetActive(true);
        item->Initialize(task, *this);
    }
    return *item;
}

}  // namespace meta
