#pragma once

#include "meta/clans/ClanHeader.h"
#include "meta/clans/MemberItems.h"
#include "ui/controls/UIToggleSlider.h"
#include "ui/controls/WrittenText.h"
#include "ui/lists/ObjectPool.h"

namespace meta {

// A clan and its members, sorted by rank and then by the value of the selected tab, the best first.
class ClanInfoView : public engine::RectComponent {
public:
    // With isAvaibleEdit, a tap on a member opens a menu of what the player may do with that member.
    void UpdateData(const std::shared_ptr<net::Clan>& clan, bool isAvaibleEdit);
    const std::shared_ptr<net::Clan>& ClanData() const { return clan; }

    void OnStart() override;

private:
    // The row template of a tab, and the value that its rows show.
    struct Tab {
        const BaseMemberItem& row;
        int32_t (*value)(const net::Member& member);
    };

    void UpdateMembers();
    Tab GetTab() const;

    engine::Ref<ClanHeader> clanHeader;
    ui::WrittenText messageText;
    engine::Ref<engine::Text> bossLevelText;
    engine::Ref<ui::UIToggleSlider> toggleSlider;
    engine::Ref<engine::RectTransform> viewport;
    engine::Ref<ui::ObjectPool> container;
    engine::Ref<BaseMemberItem> powerTemplate;
    engine::Ref<DailyTaskMemberItem> starsTemplate;
    engine::Ref<ExpMemberItem> expTemplate;
    engine::Ref<ArenaMemberItem> duelTemplate;
    engine::Ref<DaysInMemberItem> daysTemplate;
    std::shared_ptr<net::Clan> clan;
    bool isAvaibleEdit = false;

    ENGINE_CLASS(ClanInfoView, (engine::RectComponent),
                 (clanHeader, messageText, bossLevelText, toggleSlider, viewport, container, powerTemplate,
                  starsTemplate, expTemplate, duelTemplate, daysTemplate))
};

}  // namespace meta
