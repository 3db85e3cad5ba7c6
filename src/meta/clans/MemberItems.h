#pragma once

#include <algorithm>

#include "meta/clans/ClanItemContent.h"
#include "meta/clans/TimeIntervalSwitchPanel.h"
#include "widgets/LeagueControl.h"

namespace meta {

// A row for a member of a clan, with a value on the right. This class itself shows the member's power.
class BaseMemberItem : public engine::RectComponent {
public:
    virtual void UpdateData(const std::shared_ptr<net::Member>& member, int32_t place);
    void SetViewPort(engine::RectTransform* value) { content->ViewPort = value; }
    void SetAvaibleEdit(bool value) { content->IsAvaibleEdit = value; }

    // These two give the values of all rows the same width, that of the widest one.
    float GetPrefferedValueWidth() const;
    void SetValueWidth(float width);

protected:
    engine::Ref<engine::Text> valueText;

private:
    float maxValueSlotWidth = 300;
    engine::Ref<engine::RectTransform> icon;
    engine::Ref<ClanItemContent> content;

    ENGINE_CLASS(BaseMemberItem, (engine::RectComponent), (valueText, maxValueSlotWidth, icon, content))
};

template <class Rows>
void AlignValues(const Rows& rows) {
    float width = 0;
    for (const auto& row : rows) width = std::max(width, row->GetPrefferedValueWidth());
    for (const auto& row : rows) row->SetValueWidth(width);
}

using TimeInterval = TimeIntervalSwitchPanel::TimeInterval;

int32_t StarsOf(const net::Member& member, TimeInterval interval);
int32_t ExpOf(const net::Member& member, TimeInterval interval);

class DailyTaskMemberItem : public BaseMemberItem {
public:
    void UpdateData(const std::shared_ptr<net::Member>& member, int32_t place) override;

    TimeInterval Interval{};

    ENGINE_CLASS(DailyTaskMemberItem, (BaseMemberItem))
};

class ExpMemberItem : public BaseMemberItem {
public:
    void UpdateData(const std::shared_ptr<net::Member>& member, int32_t place) override;
    // Shortens values from 10,000 on: 12,345 becomes "12K".
    static std::string Format(int64_t exp);

    TimeInterval Interval{};

    ENGINE_CLASS(ExpMemberItem, (BaseMemberItem))
};

class ArenaMemberItem : public BaseMemberItem {
public:
    void UpdateData(const std::shared_ptr<net::Member>& member, int32_t place) override;

private:
    engine::Ref<widgets::LeagueControl> leagueControl;

    ENGINE_CLASS(ArenaMemberItem, (BaseMemberItem), (leagueControl))
};

// Buttons to promote, demote or expel a member.
class RoleControlPanel : public engine::RectComponent {
public:
    void Init(const std::string& id);
    void UpdateData();
    void ClickRankUp();
    void ClickRankDown();
    void ClickKick();

private:
    net::Member* FindMember() const;
    void Ask(void (net::Member::*command)(engine::Event<>) const);

    engine::Ref<engine::SceneObject> rankUp, rankDown, kick;
    engine::Ref<engine::Text> rankText;
    std::string memberId;
    // The Time::realSeconds at which the row got another member. Taps are then ignored for a moment.
    double changeTime = 0;

    ENGINE_CLASS(RoleControlPanel, (engine::RectComponent),
                 (rankUp, rankDown, kick, rankText, ClickRankUp, ClickRankDown, ClickKick))
};

class DaysInMemberItem : public BaseMemberItem {
public:
    void UpdateData(const std::shared_ptr<net::Member>& member, int32_t place) override;
    // Roles are shown only for the player's own clan.
    void ShowRoles(bool isShown);

private:
    engine::Ref<engine::Text> daysText;
    engine::Ref<RoleControlPanel> roles;

    ENGINE_CLASS(DaysInMemberItem, (BaseMemberItem), (daysText, roles))
};

}  // namespace meta
