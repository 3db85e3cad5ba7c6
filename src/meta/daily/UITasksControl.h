#pragma once

#include <map>
#include <string>

#include "meta/daily/UITaskItem.h"
#include "widgets/BaseView.h"
#include "widgets/progress/DiscreteProgressBar.h"

namespace meta {

// The goals of the day, those that can be claimed first, and how many are done.
class UITasksControl : public widgets::BaseView {
public:
    // That which can be claimed first; none before the rows are there.
    UITaskItem* GetFirstItem() const;

    void OnCreated() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    UITaskItem& GetItem(net::DailyTask& task);

    engine::Ref<engine::Text> title;
    engine::Ref<widgets::DiscreteProgressBar> taskBonusProgress;
    engine::Ref<UITaskItem> itemPrefab;
    engine::Ref<engine::RectTransform> content;
    float spacing = 60;
    float paddingTop = 20;
    engine::Ref<ui::UITimer> resetTimer;

    // By the task's id. None is ever dropped, and neither is a task.
    std::map<std::string, engine::Ref<UITaskItem>> items;
    std::weak_ptr<net::Account> account;  // whose they are

    ENGINE_CLASS(UITasksControl, (widgets::BaseView),
                 (title, taskBonusProgress, itemPrefab, content, spacing, paddingTop, resetTimer))
};

}  // namespace meta
