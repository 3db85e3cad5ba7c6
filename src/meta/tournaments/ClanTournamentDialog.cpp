/*
 * Shows the clans' tournament as two rankings, together with the place that belongs to the chosen
 * tab. Begin starts Refresh, whose requests fill the lists and update clanPlace and myPlace;
 * replies and tab changes both end in OnUpdatePlace, which writes the place anew. The button's
 * view reads the same tournament from the account, independently of the dialog.
 */
#include "meta/tournaments/ClanTournamentDialog.h"

#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/events/ClanData.h"
#include "net/events/EventPlayerData.h"
#include "ui/dialogs/UIControlStack.h"

using net::Account;

namespace meta {

ENGINE_TYPE(ClanTournamentDialog);
ENGINE_TYPE(ClanTournamentButton);

void ClanTournamentDialog::Open() {
    if (!Account::Instance->clanStarsTournament) return;
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    stack.LockInterfaceAuto(stack.Create<ClanTournamentDialog>(ui::DialogMode::Fullscreen));
}

void ClanTournamentDialog::OnCreated() {
    TournamentDialog::OnCreated();
    // Only the clans' ranking is prepared here, because the players' one is inherited from
    // TournamentDialog.
    clans.Prepare();
    slider->OnValueChanged.Add<&ClanTournamentDialog::OnSliderChanged>(this);
    // Called once by hand, so that the tabs are right before the slider has moved.
    OnSliderChanged(0);
}

void ClanTournamentDialog::OnDestroyed() {
    slider->OnValueChanged.Remove<&ClanTournamentDialog::OnSliderChanged>(this);
    TournamentDialog::OnDestroyed();
}

std::shared_ptr<net::Tournament> ClanTournamentDialog::FindCurrent() const {
    return Account::Instance->clanStarsTournament;
}

std::string ClanTournamentDialog::IdOf(const net::Tournament& tournament) const {
    // The cast is unchecked and relies on FindCurrent, which returns nothing but the clans'
    // tournament.
    return static_cast<const net::ClanStarsTournament&>(tournament).ID;
}

// Doesn't join the tournament, because the leader of the clan has done that for all members.
void ClanTournamentDialog::Begin(net::Tournament&) { engine::StartRoutine(*this, Refresh()); }

engine::Routine ClanTournamentDialog::Refresh() {
    constexpr float period = 60;
    // Switched on before the loop and not inside it, so that later rounds don't cover lists that
    // are already filled.
    clans.pause->SetActive(true);
    players.pause->SetActive(true);
    while (true) {
        // Fetched again in each round, as the tournament may go away or be claimed while the
        // dialog is open. Such a round sends no requests, but the loop keeps running.
        const auto tournament = std::static_pointer_cast<net::ClanStarsTournament>(GetTournament());
        if (tournament && !IsClaimed()) {
            tournament->GetClanListRequest(
                {this, [this](const net::ContainerData& rows) { UpdateListClans(rows); }});
            tournament->GetPlayersListRequest(
                {this, [this](const net::ContainerData& rows) { UpdateListUsers(rows); }});
        }
        co_await engine::RealSeconds(period);
    }
}

void ClanTournamentDialog::UpdateListClans(const net::ContainerData& rows) {
    clans.Show(rows);
    // If the reply has no row for the player's own clan, the last known place is kept.
    if (const auto* const mine = rows.GetMy())
        clanPlace = static_cast<const net::ClanData&>(*mine->data).Place;
    OnUpdatePlace();
}

// Without any players, only the tab of clans is shown.
void ClanTournamentDialog::UpdateListUsers(const net::ContainerData& rows) {
    players.Show(rows);
    if (const auto* const me = rows.GetMy())
        myPlace = static_cast<const net::EventPlayerData&>(*me->data).Place;
    // Goes back to the clans before the slider is hidden, because the player would otherwise be
    // stuck on an empty tab.
    if (rows.list.empty()) slider->SetSlider(0, true, false);
    sliderObject->SetActive(!rows.list.empty());
    OnUpdatePlace();
}

void ClanTournamentDialog::OnSliderChanged(int index) {
    sliderCursorIndex = index;
    clansTab->SetActive(index == 0);
    usersTab->SetActive(index == 1);
    OnUpdatePlace();
}

void ClanTournamentDialog::OnUpdatePlace() {
    if (const auto tournament = GetTournament()) ShowPlace(*tournament);
}

void ClanTournamentDialog::ShowPlace(const net::Tournament& tournament) {
    const int32_t known = sliderCursorIndex == 1 ? myPlace : clanPlace;
    WritePlace(clanPlace == 0 ? tournament.Place() : known);
}

void ClanTournamentButton::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto& tournament = Account::Instance->clanStarsTournament;
    if (!tournament) return;
    placeText->GetSceneObject().SetActive(tournament->Place() < tournament->RewardsCount());
    // A place of 0 means that there is none yet, and a dash stands for it.
    placeText->SetText(tournament->Place() > 0 ? std::to_string(tournament->Place()) : "-");
    starsCount->SetText(std::to_string(tournament->Stars()));
}

}  // namespace meta
