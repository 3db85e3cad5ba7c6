/*
 * Fills the rows of the member lists and runs the buttons that change a member's role. Each kind
 * of row writes its own value and then calls the base class, which hands the member and place to
 * the shared content. RoleControlPanel keeps only a member's id and looks the member up in the
 * account's clan each time it is needed.
 */
#include "meta/clans/MemberItems.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/formatting/Utils.h"
#include "meta/clans/ClanTexts.h"
#include "net/account/Account.h"
#include "net/clans/Clan.h"
#include "net/link/TCPConnection.h"

using net::Account, net::Member;
using MemberLink = std::shared_ptr<Member>;

namespace meta {

ENGINE_TYPE(BaseMemberItem);
ENGINE_TYPE(DailyTaskMemberItem);
ENGINE_TYPE(ExpMemberItem);
ENGINE_TYPE(ArenaMemberItem);
ENGINE_TYPE(DaysInMemberItem);
ENGINE_TYPE(RoleControlPanel);

void BaseMemberItem::UpdateData(const MemberLink& member, int32_t place) {
    content->UpdateData(member, place);
}

float BaseMemberItem::GetPrefferedValueWidth() const {
    if (!valueText) return 0;
    const float iconWidth = icon ? icon->GetSize().x : 0;
    // Only the first line counts, plus the icon, up to the maximum: with a limit of 300, 120 + 40
    // gives 160, but 290 + 40 gives 300. A text that has no lines yet takes the maximum.
    return std::min(
        valueText->GetLineCount() > 0 ? valueText->GetLineRect(0).GetSize().x + iconWidth : maxValueSlotWidth,
        maxValueSlotWidth);
}

void BaseMemberItem::SetValueWidth(float width) {
    engine::LayoutElement* const element = content->ValueElement();
    // Zero means that no row had a value to measure, so the layout is left alone.
    if (width != 0 && element) element->SetMinSize(0, width);
}

int32_t StarsOf(const Member& member, TimeInterval interval) {
    switch (interval) {
        case TimeInterval::Today:
            return member.StarsToday();
        case TimeInterval::Yesterday:
            return member.StarsYesterday();
        case TimeInterval::Average:
            return member.StarsAverage;
        // Leaves the switch for the total below, which also serves any value outside the
        // enumeration.
        case TimeInterval::DayTotal:
            break;
    }
    return member.StarsTotal;
}

int32_t ExpOf(const Member& member, TimeInterval interval) {
    switch (interval) {
        case TimeInterval::Today:
            return member.ExpToday();
        case TimeInterval::Yesterday:
            return member.ExpYesterday();
        case TimeInterval::Average:
            return member.ExpAverage;
        case TimeInterval::DayTotal:
            break;
    }
    return member.ExpTotal;
}

void DailyTaskMemberItem::UpdateData(const MemberLink& member, int32_t place) {
    valueText->SetText(std::to_string(StarsOf(*member, Interval)));
    BaseMemberItem::UpdateData(member, place);
}

void ExpMemberItem::UpdateData(const MemberLink& member, int32_t place) {
    valueText->SetText(Format(ExpOf(*member, Interval)));
    BaseMemberItem::UpdateData(member, place);
}

std::string ExpMemberItem::Format(int64_t exp) {
    constexpr int64_t from = 10'000;
    constexpr int64_t to = 100'000;
    // Whole thousands, rounded down: 99,999 becomes "99K" and 100,000 becomes "100K". Both 9,999
    // and 100,001 go to FormatShortValue.
    return exp >= from && exp <= to ? fmt::format("{}K", exp / 1000)
                                    : foundation::Utils::FormatShortValue(exp, to);
}

void ArenaMemberItem::UpdateData(const MemberLink& member, int32_t place) {
    valueText->SetText(std::to_string(member->arenaRating));
    leagueControl->SetLeague(member->arenaLeague, false);
    BaseMemberItem::UpdateData(member, place);
}

void DaysInMemberItem::UpdateData(const MemberLink& member, int32_t place) {
    daysText->SetText(fmt::format("{} {}", member->DaysInClanInt(), foundation::Terms::Say("TIME_D")));
    BaseMemberItem::UpdateData(member, place);
    roles->Init(member->id);
}

void DaysInMemberItem::ShowRoles(bool isShown) { roles->GetSceneObject().SetActive(isShown); }

void RoleControlPanel::Init(const std::string& id) {
    // Compares with the old id, so it must run before the next line. The first member of a new
    // panel and a refresh with the same member start no pause.
    if (!memberId.empty() && memberId != id) changeTime = engine::Engine::Get().time.realSeconds;
    memberId = id;
    UpdateData();
}

// Returns null when there is no account or clan, so callers must check the result.
Member* RoleControlPanel::FindMember() const {
    const auto& account = Account::Instance;
    return account && account->clan ? account->clan->GetMember(memberId) : nullptr;
}

void RoleControlPanel::UpdateData() {
    const Member* const member = FindMember();
    if (member) rankText->SetText(ClanTexts::Rank(member->rank));
    // The player's own row gets no buttons, nor does a member who can't be found. In that case the
    // rank text keeps its last value.
    const bool isOther = member && !member->IsMe();
    rankUp->SetActive(isOther && member->CanRankUp());
    rankDown->SetActive(isOther && member->CanRankDown());
    kick->SetActive(isOther && member->CanKick());
}

// Ignores a second tap. It would change the rank again, or that of another member if the rows have moved.
void RoleControlPanel::Ask(void (Member::*command)(engine::Event<>) const) {
    constexpr double glance = 0.5;
    const Member* const member = FindMember();
    // A tap is dropped, not queued, while a request is running or within half a second of the row
    // changing its member. After a change at 10.0, taps count again from 10.5.
    if (!member || net::TCPConnection::Instance->HasAnyRequests() ||
        engine::Engine::Get().time.realSeconds < changeTime + glance)
        return;
    (member->*command)({this, [this] { UpdateData(); }});
}

void RoleControlPanel::ClickRankUp() { Ask(&Member::RankUp); }

void RoleControlPanel::ClickRankDown() { Ask(&Member::RankDown); }

void RoleControlPanel::ClickKick() {
    if (const Member* const member = FindMember()) ClanItemContent::Kick(*member);
}

}  // namespace meta
