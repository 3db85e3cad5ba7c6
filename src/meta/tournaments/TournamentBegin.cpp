/*
 * Keeps an invitation open only while the account has a tournament of its type, and lets a click
 * join it; the view closes once the join request calls back.
 */
#include "meta/tournaments/TournamentBegin.h"

#include "engine/types/DefineType.h"
#include "meta/tournaments/Tournaments.h"
#include "net/events/Tournament.h"
#include "net/link/TCPConnection.h"

namespace meta {

ENGINE_TYPE(TournamentBegin);
ENGINE_TYPE(StarsTournamentBegin);
ENGINE_TYPE(ClanStarsTournamentBegin);

void TournamentBegin::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    if (!FindTournament(tournamentType)) Hide();
}

void TournamentBegin::Click() {
    // A click while another request is pending is ignored, so a second tap doesn't send a second
    // join.
    if (net::TCPConnection::Instance->HasAnyRequests()) return;
    net::Tournament* const tournament = FindTournament(tournamentType);
    if (!tournament || tournament->Started()) return Hide();
    tournament->TournamentStartRequest({this, [this] { Hide(); }});
}

}  // namespace meta
