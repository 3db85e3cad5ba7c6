#pragma once

#include "net/events/GameEventType.h"

namespace net {
class Tournament;
}

namespace meta {

// Null while there is none, and for the clan's boss.
net::Tournament* FindTournament(net::GameEventType type);

}  // namespace meta
