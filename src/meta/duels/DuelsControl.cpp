/*
 * Runs the page of the duels: the player's league, the chest, the battles, the pass reward, the
 * timers, and the cup or medals. OnEnabled subscribes to updates and fills the page through
 * UpdateData, and OnDisabled unsubscribes. A swipe to another league goes through ShowPage alone,
 * which changes the header, the chest and the battles and leaves the rest. Unclaimed medals are
 * offered at the end of ShowCupAndMedals, and medalAnimating then protects the counter from
 * updates while they are counted.
 */
#include "meta/duels/DuelsControl.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/duels/DuelBattles.h"
#include "meta/duels/Duels.h"
#include "meta/duels/DuelsEnemiesDialog.h"
#include "meta/passes/DuelsPassDialog.h"
#include "meta/rankings/SingleBoards.h"
#include "meta/tournaments/TournamentMedalDialog.h"
#include "net/account/AppEvents.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/cups/CupManager.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using net::Account, net::DuelsManager;

namespace meta {

ENGINE_TYPE(DuelsControl);

namespace {

// Reports the player's league to the analytics, once for each account.
void ReportFirstLeague() {
    Account& account = *Account::Instance;
    if (account.IsHint(Account::Hint::NewLeagueReport)) return;
    // The hint records that the report was made, so later calls return at the test above.
    account.SetHint(Account::Hint::NewLeagueReport);
    net::LeagueUpEvent event;
    event.league = Duels().League();
    REPORT(LeagueUp, event);
}

}  // namespace

void DuelsControl::OnCreated() {
    Instance = this;
    medalAnimatedCounter->eventUpdate.Add(
        this, [this] { medalText->SetText(std::to_string(medalAnimatedCounter->GetCurrentValue())); });
}

void DuelsControl::OnEnabled() {
    UIControl::OnEnabled();
    DuelsManager::EventUpdated.Add<&DuelsControl::FollowDuels>(this);
    engine::Engine::Get().localization.languageChanged.Add<&DuelsControl::FollowDuels>(this);
    net::Events::EventAccountUpdated.Add<&DuelsControl::ShowCupAndMedals>(this);
    duelsSwipeListControl->ChangedPage.Add<&DuelsControl::ShowPage>(this);
    duelsSwipeListControl->ClickedOnItem = {this, [this] { UIShowLeaderboard(); }};
    // Has to be cleared before UpdateData, which can reach OfferMedals: a flag left from the last
    // visit would hold the offer back.
    isShownTournamentMedalDialog = false;
    // Without an account the page stays unfilled, but it is already subscribed to the updates.
    if (!Account::Instance) return;
    UpdateData(false);
    ReportFirstLeague();
}

// Releases each event that OnEnabled subscribed to, or enabling the page again would add the
// handlers a second time. ClickedOnItem is assigned, not added to, so it needs no removal.
void DuelsControl::OnDisabled() {
    duelsSwipeListControl->ChangedPage.Remove<&DuelsControl::ShowPage>(this);
    engine::Engine::Get().localization.languageChanged.Remove<&DuelsControl::FollowDuels>(this);
    DuelsManager::EventUpdated.Remove<&DuelsControl::FollowDuels>(this);
    net::Events::EventAccountUpdated.Remove<&DuelsControl::ShowCupAndMedals>(this);
    UIControl::OnDisabled();
}

// ---- Content.

void DuelsControl::UpdateData(bool animated) {
    // Wait for the first update of the account, which brings the tables of leagues and rewards.
    if (!Account::Instance || Duels().duelsPass.empty()) return;
    duelsSwipeListControl->UpdateData(true);
    crownChest->UpdateData(animated);
    newOpponents->Set(Duels().newEnemyCount);
    const int own = static_cast<int>(Duels().League());
    // A refresh brings the header, the chest and the battles back to the player's own league, even
    // if another one was in view.
    ShowPage(DuelsSwipeListControl::GetPageByLeagueIndex(own, own), false);
    ShowPassReward();
    ShowTimers();
    ShowCupAndMedals();
}

void DuelsControl::ShowPage(int page, bool animated) {
    const int own = static_cast<int>(Duels().League());
    const int league = DuelsSwipeListControl::GetIndexLeagueByPage(page);
    const net::LeagueInfo* const info = Duels().GetLeagueInfo(league);
    // A page without a league leaves the former content in place.
    if (!info) return;
    leagueHeader->SetLeague(info->leagueType, DuelsSwipeListControl::IsWholeBand(league, own),
                            net::GroupOf(info->leagueType));
    crownChest->ShowLeague(*info, animated);
    ShowBattles(league);
}

// For another league, shows locks instead of opponents: as many as the larger league has battles, plus one.
void DuelsControl::ShowBattles(int shownLeague) {
    const int own = static_cast<int>(Duels().League());
    const auto& opponents = Duels().enemiesList;
    const bool isOwn = shownLeague == own;
    // If the own league has 3 battles and the shown one 5, this gives 1 + 5 = 6 locks, limited by
    // the number of progressItems.
    const int count = isOwn ? static_cast<int>(opponents.size())
                            : 1 + std::max(Duels().GetLeagueInfo(own)->battles,
                                           Duels().GetLeagueInfo(shownLeague)->battles);
    for (int i = 0; i < static_cast<int>(progressItems.size()); ++i) {
        progressItems[i]->GetSceneObject().SetActive(i < count);
        // Null makes the item a lock. For the own league, the test of count also keeps the index
        // within the opponents.
        if (i < count) progressItems[i]->UpdateData(isOwn ? opponents[i].get() : nullptr);
    }
}

// Tries three sources in order: the closest pass reward, labelled with the rating it needs, then
// the master reward with its progress, and finally the last pass reward, shown as disabled.
void DuelsControl::ShowPassReward() {
    const auto show = [&](std::string progress, battle::LeagueType league,
                          const net::DuelsPassInfo::Reward& reward, bool isEnabled) {
        passRewardObject->SetActive(true);
        requiredRewardObject->SetActive(isEnabled);
        passProgressLabel->SetText(std::move(progress));
        chestReward->SetChestQualityFromLeague(league, isEnabled);
        chestReward->UpdateData(reward, isEnabled);
    };
    const auto* const next = Duels().GetClosestReward();
    // Readiness concerns the pass reward alone: with a rating of 320, a reward at 300 is ready and
    // one at 350 is not.
    passReadyObject->SetActive(next && Duels().rating >= next->rating);
    if (next) return show(std::to_string(next->rating), next->league, next->reward, true);
    if (const auto& master = Duels().masterReward)
        return show(fmt::format("{}/{}", master->progress, master->required), battle::LeagueType::MASTER_I,
                    master->reward, true);
    // Hidden first, because show() turns it on again if there is a last reward. Without one it
    // stays hidden.
    passRewardObject->SetActive(false);
    if (const auto* const last = Duels().GetLastReward()) show("", last->league, last->reward, false);
}

void DuelsControl::ShowTimers() {
    timerObject->SetActive(Duels().IsResetRecommended());
    resetTime->SetTargetTime(Duels().nextResetTime);
    // The comparison relies on the enum listing the leagues from low to high. ShowCupAndMedals
    // uses the same limit for the medals.
    const bool hasSeason = Duels().League() >= battle::LeagueType::MASTER_III;
    seasonTime->GetSceneObject().SetActive(hasSeason);
    seasonTime->SetCustomText(foundation::Terms::Say("SEASON_RESET"));
    seasonTime->SetTargetTime(Duels().seasonTime);
}

void DuelsControl::ShowCupAndMedals() {
    // During the count the medals may stand in for the cup, and the toggles below would undo that.
    if (medalAnimating) return;
    championCupButton->UpdateView(Account::Instance->cupManager->GetCup(net::CupNameEnum::ARENA));
    // The cup takes precedence: medals appear if there is no cup to show and the league is at
    // least MASTER_III.
    cupTween->Toggle(championCupButton->IsShown(), false);
    medalTween->Toggle(!championCupButton->IsShown() && Duels().League() >= battle::LeagueType::MASTER_III,
                       false);
    // A count that is still running is left to finish instead of jumping to the new value.
    if (!medalAnimatedCounter->IsCounting())
        medalAnimatedCounter->SetValue(Account::Instance->duelsMedal, false);
    OfferMedals();
}

// Medals that the player hasn't claimed are offered again when the page is opened the next time.
void DuelsControl::OfferMedals() {
    // With no medals the test stops before the exchange, so the flag stays clear and medals that
    // arrive while the page is open can still be offered.
    if (Duels().deltaMedal == 0 || std::exchange(isShownTournamentMedalDialog, true)) return;
    // The data is gathered when the function is called, and by then the page may be gone. With 40
    // medals and 5 won, the count ends at 45.
    TournamentMedalDialog::Offer([page = engine::Ref(this)]() -> std::optional<TournamentMedalDialog::Data> {
        if (!page) return std::nullopt;
        const int64_t won = Duels().deltaMedal;
        TournamentMedalDialog::Data medals{.endCount = Account::Instance->duelsMedal + won,
                                           .addCount = won,
                                           .target = &page->medalTween->GetRect(),
                                           .counter = page->medalAnimatedCounter,
                                           .medalType = net::MedalType::Arena};
        // A visible counter can take the medals as it is. Otherwise the callbacks bring it in for
        // the count and afterwards hide it again.
        if (page->medalTween->GetSceneObject().IsActive()) return medals;
        medals.onStart = {page.Get(), [page] { page->SetMedalsCounting(true); }};
        medals.onComplete = {page.Get(), [page] { page->SetMedalsCounting(false); }};
        return medals;
    });
}

// While value is set, the medals replace the cup. Afterwards the cup returns if there is one to
// show.
void DuelsControl::SetMedalsCounting(bool value) {
    medalAnimating = value;
    medalTween->Toggle(value, true);
    cupTween->Toggle(!value && championCupButton->IsShown(), true);
}

// ---- Buttons.

void DuelsControl::ClickFight() {
    REPORT(DuelsClickListFight);
    // Brings the page back to the player's own league, whose opponents the dialog lists, in case
    // another league was in view.
    duelsSwipeListControl->ScrollToCurrentMyLeague(static_cast<int>(Duels().League()), false);
    ui::UIControlStack::GetActive()->Create<DuelsEnemiesDialog>(ui::DialogMode::Popup);
}

void DuelsControl::ClickFastFight() {
    REPORT(DuelsClickFastFight);
    duelsSwipeListControl->ScrollToCurrentMyLeague(static_cast<int>(Duels().League()), false);
    // The battle doesn't start automatically here, unlike one from StartNext. If no opponent is
    // left, the list opens instead.
    if (const auto next = Duels().GetNextEnemyData()) return DuelBattles::Start(next, false);
    ClickFight();
}

// A click on an item of the swipe list leads here too, through the action set in OnEnabled.
void DuelsControl::UIShowLeaderboard() {
    ui::UIControlStack::GetActive()->Create<LeaderboardDuelsDialog>(ui::DialogMode::Popup);
}

void DuelsControl::UIShowLeagueMap() {
    ui::UIControlStack::GetActive()->Create<DuelsPassDialog>(ui::DialogMode::FullscreenWithPanelChest);
}

}  // namespace meta
