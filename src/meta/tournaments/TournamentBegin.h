#pragma once

#include "net/events/GameEventType.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Invites to a tournament: its button joins.
class TournamentBegin : public ui::UIControl {
public:
    virtual void Click();

private:
    net::GameEventType tournamentType = net::GameEventType::STARS;

    ENGINE_CLASS(TournamentBegin, (ui::UIControl), (tournamentType, Click))
};

class StarsTournamentBegin : public TournamentBegin {
    ENGINE_CLASS(StarsTournamentBegin, (TournamentBegin))
};

class ClanStarsTournamentBegin : public TournamentBegin {
    ENGINE_CLASS(ClanStarsTournamentBegin, (TournamentBegin))
};

}  // namespace meta
