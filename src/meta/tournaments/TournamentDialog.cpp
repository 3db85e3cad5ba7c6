/*
 * Drives a tournament's dialog from opening to the claimed prize. OnCreated() remembers the id of
 * the account's tournament, and later steps go through GetTournament(), so a reply or update that
 * comes after the account has moved on doesn't touch the next tournament. OnUpdateData() chooses
 * between prize and ranking until a claim starts; from then on ignoreUpdate, and later
 * shouldShowLeaderbordAfterReward, make it return early. The claim runs from ClickButtonClaim()
 * through TakeReward() to Finish(), which brings the ranking back. Subclasses supply the account's
 * tournament of their kind and the report.
 */
#include "meta/tournaments/TournamentDialog.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/events/EventPlayerData.h"
#include "net/link/TCPConnection.h"
#include "ui/dialogs/AndroidEscapeKeyHandler.h"
#include "widgets/rewards/ResourcePanel.h"

using net::Account, net::Tournament, net::TournamentEventState;

namespace meta {

ENGINE_TYPE(TournamentDialog);
ENGINE_TYPE(StarsTournamentDialog);
ENGINE_TYPE(SurvivalTournamentDialog);

void TournamentRanking::Prepare() const {
    list->Init(*row);
    // The pinned row is built from the list and the same template, so the list is initialised
    // first.
    header->InitWithSameItemViewsHolder(*list, *row);
    pause->SetActive(false);
}

void TournamentRanking::Show(const net::ContainerData& rows) const {
    pause->SetActive(false);
    list->UpdateModel(rows);
    // The header gets no rows of its own here, so it is updated after the list.
    header->UpdateModel();
}

void TournamentDialog::OnCreated() {
    if (const auto tournament = FindCurrent()) id = IdOf(*tournament);
    players.Prepare();
    rewardTween->Hide(false);
    listTween->Show(false);
}

void TournamentDialog::OnStart() {
    if (const auto tournament = GetTournament()) {
        ReportOpened(*tournament);
        Begin(*tournament);
    }
    BaseView::OnStart();
}

std::string TournamentDialog::IdOf(const Tournament& tournament) const {
    return std::to_string(tournament.serverFinishTime);
}

std::shared_ptr<Tournament> TournamentDialog::GetTournament() const {
    const auto current = FindCurrent();
    // If the dialog was opened for a tournament that finishes at 1000 and the account now holds
    // one that finishes at 2000, the ids differ and the result is null.
    return current && IdOf(*current) == id ? current : nullptr;
}

void TournamentDialog::Begin(Tournament& tournament) {
    players.pause->SetActive(true);
    tournament.GetPlayersListRequest({this, [this](const net::ContainerData& rows) { ShowPlayers(rows); }});
    // Joining has no callback here: the ranking is requested either way, and ShowPlayers() fills
    // the dialog.
    if (!tournament.Started()) tournament.TournamentStartRequest({});
}

// Also updates the player's place in the account, unless there is a prize: then the place is final.
void TournamentDialog::ShowPlayers(const net::ContainerData& rows) {
    players.Show(rows);
    const auto* const mine = rows.GetMy();
    const auto tournament = GetTournament();
    if (!mine || !tournament || tournament->HasReward) return;
    tournament->place = static_cast<const net::EventPlayerData&>(*mine->data).Place;
    net::Events::EventAccountUpdated();
}

// ---- Content.

void TournamentDialog::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    // After a claim the account may have no tournament, and the check below would then close the
    // dialog while the prize is still being shown.
    if (IsClaimed()) return;
    if (!FindCurrent()) return Hide();
    // When the next tournament has begun, the ranking of the old one stays visible.
    const auto tournament = GetTournament();
    if (!tournament) return;
    ShowPlace(*tournament);
    // Places count from 1 and rewards from 0, so place 3 reads reward 2.
    ShowRewardOrList(
        tournament->HasReward ? tournament->GameEvent::GetReward(tournament->Place() - 1) : nullptr, false);
    const bool isOver = tournament->State == TournamentEventState::HAS_REWARD ||
                        tournament->State == TournamentEventState::RESULT_TIME;
    activeMsg->SetActive(!isOver);
    completeMsg->SetActive(isOver);
}

void TournamentDialog::ShowPlace(const Tournament& tournament) { WritePlace(tournament.Place()); }

void TournamentDialog::WritePlace(int32_t place) {
    placeText->SetText(place > 0 ? std::to_string(place) : "-");
}

// As long as there is a prize, the player can't close the dialog.
void TournamentDialog::ShowRewardOrList(const net::GameEvent::Reward* reward, bool animated) {
    // On null the view keeps its last prize, which can still be seen while rewardTween hides it.
    if (reward) rewardView->SetReward(reward);
    rewardTween->TryToggle(reward != nullptr, animated);
    listTween->TryToggle(reward == nullptr, animated);
    closeButtonTween->TryToggle(reward == nullptr, animated);
    if (auto* const backKey = GetSceneObject().FindComponent<ui::AndroidEscapeKeyHandler>())
        backKey->mayBeLeft = reward == nullptr;
}

// ---- The claim.

void TournamentDialog::ClickButtonClaim() {
    if (net::TCPConnection::Instance->HasAnyRequests()) return;
    const auto tournament = GetTournament();
    if (!tournament) return Hide();
    // Set before the request is sent, so that an update arriving ahead of the reply can't switch
    // or close the view.
    ignoreUpdate = true;
    tournament->ShouldHideTournamentUI = true;
    tournament->GetMyRewardRequest(
        {this, [this](const std::optional<net::SimpleReward>& reward) { TakeReward(reward); }});
}

// "reward" is empty if the server has refused the claim, or if the prize is a chest, which opens by itself.
void TournamentDialog::TakeReward(const std::optional<net::SimpleReward>& reward) {
    const auto tournament = GetTournament();
    if (!reward && tournament && tournament->HasReward) {
        // The prize is still there, so the server has refused the claim.
        tournament->ResetData();
        // The claim is open again: updates count as before, and the player can have another try.
        ignoreUpdate = false;
        return rewardView->AllowClaim();
    }
    if (!reward) return Finish();
    rewardView->AnimateReward(*reward, {this, [this] { Finish(); }});
}

void TournamentDialog::Finish() {
    ignoreUpdate = false;
    // Keeps IsClaimed() true although ignoreUpdate has just been cleared, so later updates leave
    // the ranking on screen.
    shouldShowLeaderbordAfterReward = true;
    ShowRewardOrList(nullptr, true);
}

void TournamentDialog::OnHideComplete(bool animated) {
    BaseView::OnHideComplete(animated);
    widgets::ShowResourceWindow({.animated = false, .fastOpen = false});
}

// ---- Kinds of tournaments.

std::shared_ptr<Tournament> StarsTournamentDialog::FindCurrent() const {
    return Account::Instance->starsTournament;
}
void StarsTournamentDialog::ReportOpened(const Tournament& tournament) {
    REPORT(ShowStarsTournamentDialog, tournament.Place(), tournament.Points());
}

std::shared_ptr<Tournament> SurvivalTournamentDialog::FindCurrent() const {
    return Account::Instance->survivalTournament;
}
void SurvivalTournamentDialog::ReportOpened(const Tournament& tournament) {
    REPORT(ShowSurvivalTournamentDialog, tournament.Place(), tournament.Points());
}

}  // namespace meta
