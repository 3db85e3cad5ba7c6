/*
 * Shows the clan's members in two ranked lists, one by experience with a bar for the clan's next
 * level, and one by arena rating. An update sorts the member list of the account's clan in place,
 * then FillRows writes member i into row i, so the index is also the place. Both views reorder the
 * same list, and each therefore sorts again before it fills its rows.
 */
#include "meta/clans/ExpView.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/formatting/Utils.h"
#include "net/account/Account.h"
#include "net/clans/Clan.h"

using net::Account;

namespace meta {

ENGINE_TYPE(ExpView);
ENGINE_TYPE(ArenaView);

namespace {

// Returns for example "Level 3: 500/900", or only "500/900" if there is no translation.
std::string DescribeProgress(int64_t exp, int64_t needed) {
    constexpr int64_t shortLimit = 100'000;
    const std::string amounts = fmt::format("{}/{}", foundation::Utils::FormatShortValue(exp, shortLimit),
                                            foundation::Utils::FormatShortValue(needed, shortLimit));
    const auto& account = Account::Instance;
    auto text = foundation::Terms::Translate("CLAN/EXP_PROGRESS", "{exp}", amounts);
    // Without a clan there is no level to insert, so the bare amounts are returned here as well.
    if (!text || !account || !account->clan) return amounts;
    constexpr std::string_view mark = "{level}";
    // The shown level is one above the stored one: level 2 is written as 3. A translation without
    // the mark is left as it is.
    if (const size_t place = text->find(mark); place != std::string::npos)
        text->replace(place, mark.size(), std::to_string(account->clan->level + 1));
    return *text;
}

// Updates the row of each member, and creates missing rows.
template <class Row>
void FillRows(std::vector<Row*>& rows, ui::ObjectPool& pool, const Row& original, const net::Clan& clan,
              engine::RectTransform* viewport, const std::function<void(Row&)>& prepare) {
    // Rows are synced only when the number of members changes. A new order needs no sync, since
    // the loop below rewrites every row. That is also why the callback is empty.
    if (rows.size() != clan.members.size())
        rows = pool.Sync(original, clan.members, [](Row&, const auto&) {});
    for (size_t i = 0; i < rows.size(); i++) {
        // Must come before UpdateData, which reads the row's Interval to choose the value to show.
        prepare(*rows[i]);
        rows[i]->SetViewPort(viewport);
        rows[i]->UpdateData(clan.members[i], static_cast<int32_t>(i));
    }
    // Widths are measured from the texts, so this has to wait until all rows have theirs.
    AlignValues(rows);
}

}  // namespace

void ExpView::OnCreated() {
    BaseView::OnCreated();
    // Set before the handler is added, so this first choice doesn't call UpdateData through it.
    intervalSwitch->SetInterval(TimeInterval::Today);
    intervalSwitch->onValueChanged.Add(this, [this](TimeInterval) { UpdateData(true); });
    progressBar->SetTextFormatFunction(DescribeProgress);
}

void ExpView::SortMembers(std::vector<std::shared_ptr<net::Member>>& members, TimeInterval interval) {
    // The sort is stable: members with equal experience keep their former order and don't swap
    // rows at each update. Values 500, 700, 500 become 700 and then the two 500s as they stood.
    std::ranges::stable_sort(members, std::ranges::greater(),
                             [&](const auto& member) { return ExpOf(*member, interval); });
}

void ExpView::UpdateProgress(const net::Clan& clan, bool animated) {
    // A value of -1 means that there is no next level, so it must not reach the bar as an amount.
    const bool isFull = clan.nextLevelExp == -1;
    progressCaption->SetActive(!isFull);
    fullCaption->SetActive(isFull);
    if (isFull) {
        progressBar->SetFakeFullState();
    } else if (animated) {
        progressBar->UpdateProgress(clan.exp, clan.nextLevelExp);
    } else {
        progressBar->UpdateProgressInstant(clan.exp, clan.nextLevelExp, true);
    }
}

void ExpView::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto& clan = Account::Instance->clan;
    // Without a clan the rows and the bar stay as they were.
    if (!clan) return;
    UpdateProgress(*clan, animated);
    const TimeInterval interval = intervalSwitch->GetInterval();
    SortMembers(clan->members, interval);
    FillRows<ExpMemberItem>(rows, *container, *itemTemplate, *clan, viewport.Get(),
                            [interval](ExpMemberItem& row) { row.Interval = interval; });
}

void ArenaView::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto& clan = Account::Instance->clan;
    if (!clan) return;
    std::ranges::stable_sort(clan->members, std::ranges::greater(),
                             [](const auto& member) { return member->arenaRating; });
    FillRows<ArenaMemberItem>(rows, *container, *itemTemplate, *clan, viewport.Get(),
                              [](ArenaMemberItem&) {});
}

}  // namespace meta
