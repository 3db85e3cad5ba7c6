#include "meta/tournaments/TournamentDialog.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/link/TCPConnection.h"
#include "widgets/rewards/ResourcePanel.h"

using net::Account, net::Tournament, net::TournamentEventState;

namespace meta {

ENGINE_TYPE(TournamentDialog);
ENGINE_TYPE(StarsTournamentDialog);
ENGINE_TYPE(SurvivalTournamentDialog);

void TournamentRanking::Prepare() {
    bottom = list->GetRect().GetOffsetMin().y;
    list->Init(*row);
    header->InitWithSameItemViewsHolder(*list, *row);
    pause->SetActive(false);
}

void TournamentRanking::Show(const net::ContainerData& rows) const {
    pause->SetActive(false);
    // Without an own row its place is the list's.
    const float room = rows.indexOrderMyModelInList < 0 ? header->GetRect().GetOffsetMin().y : 0;
    list->GetRect().SetOffsetMin({list->GetRect().GetOffsetMin().x, bottom + room});
    list->UpdateModel(rows);
    header->UpdateModel();
}

void TournamentDialog::OnCreated() {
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

void TournamentDialog::Begin(Tournament& tournament) {
    players.pause->SetActive(true);
    tournament.GetPlayersListRequest({this, [this](const net::ContainerData& rows) { players.Show(rows); }});
    if (!tournament.Started()) tournament.TournamentStartRequest({});
}

// ---- What it shows.

void TournamentDialog::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto tournament = GetTournament();
    if (!tournament || ignoreUpdate) return;
    // After the claim the account may hold the next one already.
    if (!shouldShowLeaderbordAfterReward) ShowPlace(*tournament);
    ShowRewardOrList(FindReward(*tournament), animated && shouldShowLeaderbordAfterReward);
    const bool isOver = shouldShowLeaderbordAfterReward ||
                        tournament->State == TournamentEventState::HAS_REWARD ||
                        tournament->State == TournamentEventState::RESULT_TIME;
    activeMsg->SetActive(!isOver);
    completeMsg->SetActive(isOver);
}

void TournamentDialog::ShowPlace(const Tournament& tournament) { WritePlace(tournament.Place()); }

void TournamentDialog::WritePlace(int32_t place) {
    placeText->SetText(place > 0 ? std::to_string(place) : "-");
}

const net::GameEvent::Reward* TournamentDialog::FindReward(const Tournament& tournament) const {
    if (!tournament.HasReward || shouldShowLeaderbordAfterReward) return nullptr;
    return static_cast<const net::GameEvent&>(tournament).GetReward(tournament.Place() - 1);
}

// A prize keeps the player here until he has taken it.
void TournamentDialog::ShowRewardOrList(const net::GameEvent::Reward* reward, bool animated) {
    if (reward) rewardView->SetReward(reward);
    rewardTween->TryToggle(reward != nullptr, animated);
    listTween->TryToggle(reward == nullptr, animated);
    closeButtonTween->TryToggle(reward == nullptr, animated);
}

// ---- The claim.

void TournamentDialog::ClickButtonClaim() {
    if (net::TCPConnection::Instance->HasAnyRequests()) return;
    const auto tournament = GetTournament();
    if (!tournament) return Hide();
    ignoreUpdate = true;
    tournament->ShouldHideTournamentUI = true;
    tournament->GetMyRewardRequest(
        {this, [this](const std::optional<net::SimpleReward>& reward) { TakeReward(reward); }});
}

// A chest opens by itself.
void TournamentDialog::TakeReward(const std::optional<net::SimpleReward>& reward) {
    const auto tournament = GetTournament();
    if (!reward && tournament && tournament->HasReward) {
        // It was refused.
        tournament->ResetData();
        ignoreUpdate = false;
        return rewardView->AllowClaim();
    }
    if (!reward) return Finish();
    rewardView->AnimateReward(*reward, {this, [this] { Finish(); }});
}

void TournamentDialog::Finish() {
    ignoreUpdate = false;
    shouldShowLeaderbordAfterReward = true;
    UpdateData(true);
}

void TournamentDialog::OnHideComplete(bool animated) {
    BaseView::OnHideComplete(animated);
    widgets::ShowResourceWindow({.animated = false, .fastOpen = false});
}

// ---- Their kinds.

std::shared_ptr<Tournament> StarsTournamentDialog::GetTournament() const {
    return Account::Instance->starsTournament;
}
void StarsTournamentDialog::ReportOpened(const Tournament& tournament) {
    REPORT(ShowStarsTournamentDialog, tournament.Place(), tournament.Points());
}

std::shared_ptr<Tournament> SurvivalTournamentDialog::GetTournament() const {
    return Account::Instance->survivalTournament;
}
void SurvivalTournamentDialog::ReportOpened(const Tournament& tournament) {
    REPORT(ShowSurvivalTournamentDialog, tournament.Place(), tournament.Points());
}

}  // namespace meta
