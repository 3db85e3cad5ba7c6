#pragma once

#include <map>
#include <string>

#include "meta/daily/UITaskItem.h"
#include "widgets/BaseView.h"
#include "widgets/progress/DiscreteProgressBar.h"

namespace meta {

// The list of daily tasks, with claimable ones at the top, and how many are done.
class UITasksControl : public widgets::BaseView {
public:
    // The topmost task, or null before the list is filled.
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

    // The rows by the id of their task. Rows and tasks are kept until another account logs in.
    std::map<std::string, engine::Ref<UITaskItem>> items;
    std::weak_ptr<net::Account> account;  // whose tasks are shown

    ENGINE_CLASS(UITasksControl, (widgets::BaseView),
                 (title, taskBonusProgress, itemPrefab, content, spacing, paddingTop, resetTimer))
};

}  // namespace meta
