#pragma once

#include "meta/clans/MemberItems.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/lists/ObjectPool.h"
#include "widgets/BaseView.h"

namespace net {
class Clan;
}

namespace meta {

// The clan's progress to its next level, and how much experience each member contributes.
class ExpView : public widgets::BaseView {
public:
    // Sorts by experience, the highest first.
    static void SortMembers(std::vector<std::shared_ptr<net::Member>>& members, TimeInterval interval);

    void OnCreated() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    void UpdateProgress(const net::Clan& clan, bool animated);

    engine::Ref<ui::UIProgressBar> progressBar;
    engine::Ref<engine::SceneObject> progressCaption, fullCaption;
    engine::Ref<TimeIntervalSwitchPanel> intervalSwitch;
    engine::Ref<engine::RectTransform> viewport;
    engine::Ref<ui::ObjectPool> container;
    engine::Ref<ExpMemberItem> itemTemplate;
    std::vector<ExpMemberItem*> rows;

    ENGINE_CLASS(ExpView, (widgets::BaseView),
                 (progressBar, progressCaption, fullCaption, intervalSwitch, viewport, container,
                  itemTemplate))
};

// The clan's members by their rating in duels.
class ArenaView : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::RectTransform> viewport;
    engine::Ref<ui::ObjectPool> container;
    engine::Ref<ArenaMemberItem> itemTemplate;
    std::vector<ArenaMemberItem*> rows;

    ENGINE_CLASS(ArenaView, (widgets::BaseView), (viewport, container, itemTemplate))
};

}  // namespace meta
