/*
 * Converts between leagues and carousel pages, and fills each page with a league's rating. The
 * player's own band is unfolded into three pages while every other band takes one, so the
 * numbering depends on the player's league. GetPageByLeagueIndex and GetIndexLeagueByPage must
 * therefore change together and be given the same own league.
 */
#include "meta/duels/DuelsSwipeListControl.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "meta/duels/Duels.h"

namespace meta {

ENGINE_TYPE(DuelsSwipeListControlItem);
ENGINE_TYPE(DuelsSwipeListControl);

namespace {

// Each band has three leagues.
constexpr int inBand = 3;

int OwnLeague() { return static_cast<int>(Duels().League()); }

}  // namespace

void DuelsSwipeListControlItem::UpdateData(Type type, battle::LeagueType league, int rating,
                                           bool hideNumberLeague) {
    // Both labels get the same number; the type decides only which objects are shown.
    for (const auto& text : {myRatingText, requiredRatingText}) text->SetText(std::to_string(rating));
    leagueControl->SetLeague(league, hideNumberLeague);
    currentObject->SetActive(type == Type::Current);
    requiredObject->SetActive(type != Type::Current);
    lockObject->SetActive(type == Type::Close);
    masterObject->SetActive(league >= battle::LeagueType::MASTER_III);
}

// Bands above the own one move up by two pages, the extra room its unfolding takes. With own
// league 7 (band 2), league 4 is on page 1, league 7 on page 3 and league 9 on page 5.
int DuelsSwipeListControl::GetPageByLeagueIndex(int league, int currentAccountLeague) {
    const int own = currentAccountLeague / inBand, band = league / inBand;
    if (band == own) return own + league % inBand;
    return band > own ? band + inBand - 1 : band;
}

int DuelsSwipeListControl::GetIndexLeagueByPage(int page) { return GetIndexLeagueByPage(page, OwnLeague()); }

// The inverse, except that a folded band gives back one league. With own league 7, page 1 gives 5,
// page 3 gives 7 and page 5 gives 9.
int DuelsSwipeListControl::GetIndexLeagueByPage(int page, int currentAccountLeague) {
    const int own = currentAccountLeague / inBand;
    // A higher band is represented by its lowest league, a lower band by its highest.
    if (page >= own + inBand) return (page - inBand + 1) * inBand;
    if (page < own) return page * inBand + inBand - 1;
    return own * inBand + page - own;
}

bool DuelsSwipeListControl::IsWholeBand(int league, int currentAccountLeague) {
    return league / inBand > currentAccountLeague / inBand;
}

void DuelsSwipeListControl::ScrollToCurrentMyLeague(int myLeague, bool animated) {
    ChangePage(GetPageByLeagueIndex(myLeague, OwnLeague()), animated);
}

void DuelsSwipeListControl::ScrollToDefault(bool animated) { ScrollToCurrentMyLeague(OwnLeague(), animated); }

void DuelsSwipeListControl::SetParameters() {
    // One page per band plus two for the unfolded band, less one for an index from zero. With 15
    // leagues the last page is 6 and the count is 7.
    const int last = Duels().LeaguesCount() / inBand + 1;
    const int first = std::clamp(GetPageByLeagueIndex(OwnLeague(), OwnLeague()), 0, last);
    parameters = {.pageCount = last + 1,
                  .firstVisibleItemIndex = std::max(first - 1, 0),
                  .swapPageLimit0 = first,
                  .swapPageLimit1 = last};
}

void DuelsSwipeListControl::UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) {
    using enum DuelsSwipeListControlItem::Type;
    auto* const page = engine::As<DuelsSwipeListControlItem>(&item);
    const int own = OwnLeague(), league = GetIndexLeagueByPage(index, own);
    const net::LeagueInfo* const info = Duels().GetLeagueInfo(league);
    // An item of another type, or a league without info, leaves the page as it was.
    if (!page || !info) return;
    const auto type = static_cast<battle::LeagueType>(league);
    if (league == own) return page->UpdateData(Current, type, Duels().rating, false);
    // A higher league shows the rating needed to enter it, a lower one its enterMaxRating. The
    // number is hidden only beyond the own band.
    league > own ? page->UpdateData(Close, type, info->enterMinRating, IsWholeBand(league, own))
                 : page->UpdateData(Open, type, info->enterMaxRating, false);
}

}  // namespace meta
