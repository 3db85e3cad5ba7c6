#pragma once

#include "net/account/Account.h"
#include "net/duels/DuelsManager.h"

namespace meta {

// Of the player who is logged in.
inline net::DuelsManager& Duels() { return *net::Account::Instance->duelsManager; }

}  // namespace meta
