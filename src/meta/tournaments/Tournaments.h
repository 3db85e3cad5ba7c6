#pragma once

#include "net/events/GameEventType.h"

namespace net {
class Tournament;
}

namespace meta {

// Returns the account's tournament of this type, or null if there is none. Always null for BOSSCLAN.
net::Tournament* FindTournament(net::GameEventType type);

}  // namespace meta
