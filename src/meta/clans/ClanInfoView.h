#pragma once

#include "meta/clans/ClanHeader.h"
#include "meta/clans/MemberItems.h"
#include "ui/controls/UIToggleSlider.h"
#include "ui/controls/WrittenText.h"
#include "ui/lists/ObjectPool.h"

namespace meta {

// A clan with its members by their ranks, and one of five values of each. Of the same rank the best comes
// first.
class ClanInfoView : public engine::RectComponent {
public:
    // With editing a tap on a member opens the menu of what the player may do with him.
    void UpdateData(const std::shared_ptr<net::Clan>& clan, bool isAvaibleEdit);
    const std::shared_ptr<net::Clan>& ClanData() const { return clan; }

    void OnStart() override;

private:
    // A kind of rows, and what they show.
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
