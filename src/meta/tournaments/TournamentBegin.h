#pragma once

#include "net/events/GameEventType.h"
#include "widgets/BaseView.h"

namespace meta {

// The invitation to a tournament, with a button to join. Closes when the tournament is over.
class TournamentBegin : public widgets::BaseView {
public:
    virtual void Click();

protected:
    void OnUpdateData(bool animated) override;

private:
    net::GameEventType tournamentType = net::GameEventType::STARS;

    ENGINE_CLASS(TournamentBegin, (widgets::BaseView), (tournamentType, Click))
};

class StarsTournamentBegin : public TournamentBegin {
    ENGINE_CLASS(StarsTournamentBegin, (TournamentBegin))
};

class ClanStarsTournamentBegin : public TournamentBegin {
    ENGINE_CLASS(ClanStarsTournamentBegin, (TournamentBegin))
};

}  // namespace meta
