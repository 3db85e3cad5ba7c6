#pragma once

#include "net/account/Account.h"
#include "net/duels/DuelsManager.h"

namespace meta {

// The duels of the player who is logged in.
inline net::DuelsManager& Duels() { return *net::Account::Instance->duelsManager; }

}  // namespace meta
