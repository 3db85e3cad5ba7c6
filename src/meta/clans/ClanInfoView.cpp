/*
 * Shows a clan's header, message, boss level and members. The selected tab supplies a row template
 * and a function for the value; UpdateMembers sorts by that value and has the pool fill the rows.
 * A new clan and a change of tab both end there, so the list is built from the stored clan each
 * time.
 */
#include "meta/clans/ClanInfoView.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/clans/Clan.h"
#include "ui/controls/NameValidators.h"

namespace meta {

ENGINE_TYPE(ClanInfoView);

void ClanInfoView::OnStart() {
    toggleSlider->SetSlider(0, false, false);
    toggleSlider->OnValueChanged.Add(this, [this](int index) {
        toggleSlider->SetSelectedIndex(index);
        UpdateMembers();
    });
}

void ClanInfoView::UpdateData(const std::shared_ptr<net::Clan>& shown, bool canEdit) {
    clan = shown;
    isAvaibleEdit = canEdit;
    clanHeader->UpdateData(clan);
    const bool isEmpty = clan->title.empty();
    // Replace line breaks: the label has room for the longest text, but not for additional lines.
    std::string words = isEmpty ? "..." : clan->title;
    std::ranges::replace(words, '\n', ' ');
    messageText->SetText(words);
    messageText->SetAlignment(isEmpty ? engine::TextAlignment::Center : engine::TextAlignment::Left);
    bossLevelText->SetText(
        fmt::format("{}: {}", ui::ToUpperCase(foundation::Terms::Say("DANGEON")), clan->bossLevel));
    UpdateMembers();
}

// The lambdas capture nothing, as Tab holds a plain function pointer. Index 0 and unexpected ones
// fall back to power.
ClanInfoView::Tab ClanInfoView::GetTab() const {
    using net::Member;
    switch (toggleSlider->GetSelectedIndex()) {
        case 1:
            return {*starsTemplate, [](const Member& member) { return member.StarsToday(); }};
        case 2:
            return {*expTemplate, [](const Member& member) { return member.ExpToday(); }};
        case 3:
            return {*duelTemplate, [](const Member& member) { return member.arenaRating; }};
        case 4:
            return {*daysTemplate, [](const Member& member) { return member.DaysInClanInt(); }};
        default:
            return {*powerTemplate, [](const Member& member) { return member.power; }};
    }
}

void ClanInfoView::UpdateMembers() {
    // A tab can be chosen before a clan has been set.
    if (!clan) return;
    const Tab tab = GetTab();
    // Sorts a copy, so the clan keeps its own order.
    auto members = clan->members;
    // Pairs compare the rank first, lowest value on top, then the negated value: 300 and 120
    // become -300 and -120, so 300 comes first. Equal members keep the clan's order.
    std::ranges::stable_sort(
        members, {}, [&](const auto& member) { return std::pair(member->rank, -tab.value(*member)); });
    int32_t place = 0;
    const auto rows = container->Sync(tab.row, members, [&](BaseMemberItem& row, const auto& member) {
        row.SetAvaibleEdit(isAvaibleEdit);
        row.SetViewPort(viewport.Get());
        row.UpdateData(member, place++);
        // The cast gives null for the rows of the other tabs.
        if (auto* const days = engine::As<DaysInMemberItem>(&row)) days->ShowRoles(isAvaibleEdit);
    });
    AlignValues(rows);
}

}  // namespace meta
