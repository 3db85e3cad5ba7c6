/*
 * Switches a countdown on or off to match the tournament of its type. Each update either aims the
 * timer at the finish time or stops it and shows dashes, as IsCounting() decides.
 */
#include "meta/tournaments/TournamentWatch.h"

#include "engine/types/DefineType.h"
#include "meta/tournaments/Tournaments.h"
#include "net/events/Tournament.h"

namespace meta {

ENGINE_TYPE(TournamentWatch);

void TournamentWatch::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const net::Tournament* const tournament = FindTournament(tournamentType);
    if (!tournament) return;
    IsCounting(*tournament) ? CountTo(tournament->FinishTime()) : Stop();
}

// Players who haven't joined see how long they can still join. The survival tournament doesn't show that.
bool TournamentWatch::IsCounting(const net::Tournament& tournament) const {
    return tournament.IsActive() ||
           (tournamentType != net::GameEventType::SURVIVAL &&
            tournament.State == net::TournamentEventState::SHOULD_SHOW_INVITE_SCREEN);
}

void TournamentWatch::CountTo(base::DateTime time) {
    // Repeated updates with the same time leave a running timer alone. After Stop() the timer is
    // disabled, so even an unchanged time gets past this check and starts it again.
    if (timer->IsEnabled() && timer->GetTargetTime() == time) return;
    watchFace->SetEnabled(true);
    timer->SetEnabled(true);
    timer->SetTargetTime(time);
}

void TournamentWatch::Stop() {
    watchFace->SetEnabled(false);
    timer->SetEnabled(false);
    timerText->SetText("- - -");
}

}  // namespace meta
