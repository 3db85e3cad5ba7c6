/*
 * Shows the place and points in the tournament of the card's type, or its completed state.
 */
#include "shell/main/ModeItemTournament.h"

#include "engine/types/DefineType.h"
#include "meta/tournaments/Tournaments.h"
#include "net/events/Tournament.h"

namespace shell {

ENGINE_TYPE(ModeItemTournament);

void ModeItemTournament::OnUpdateData(bool animated) {
    ModeItemBase::OnUpdateData(animated);
    const net::Tournament* const tournament = meta::FindTournament(tournamentType);
    // Without a tournament the texts stay as they were.
    if (!tournament) return;
    // A place of 0 or less means no rank yet, and is shown as a dash.
    placeText->SetText(tournament->Place() > 0 ? std::to_string(tournament->Place()) : "-");
    starsCount->SetText(std::to_string(tournament->Points()));
}

void ModeItemTournament::ToggleModes() {
    const net::Tournament* const tournament = meta::FindTournament(tournamentType);
    // A waiting reward is enough, whatever the state. Without a tournament the card counts as
    // active.
    const bool isOver =
        tournament && (tournament->HasReward || tournament->State == net::TournamentEventState::RESULT_TIME);
    activeObject->SetActive(!isOver);
    completeObject->SetActive(isOver);
}

}  // namespace shell
