/*
 * Maps an event type to the matching tournament of the current account. The pointer doesn't own
 * the tournament: the account's smart pointer does, so callers look it up anew instead of keeping
 * it.
 */
#include "meta/tournaments/Tournaments.h"

#include "net/account/Account.h"
#include "net/events/Tournament.h"

namespace meta {

net::Tournament* FindTournament(net::GameEventType type) {
    const auto& account = net::Account::Instance;
    // Before there is an account, every type gives null.
    if (!account) return nullptr;
    switch (type) {
        case net::GameEventType::STARS:
            return account->starsTournament.get();
        case net::GameEventType::SURVIVAL:
            return account->survivalTournament.get();
        case net::GameEventType::CLAN_TOURNAMENT:
            return account->clanStarsTournament.get();
        case net::GameEventType::BOSSCLAN:
            break;
    }
    return nullptr;
}

}  // namespace meta
