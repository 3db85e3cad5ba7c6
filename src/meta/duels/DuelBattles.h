#pragma once

#include <memory>

namespace net {
struct DuelData;
}

// How duels begin: from the arena, from an opponent's card, and right after the last one.
namespace meta::DuelBattles {

// Behind the loading screen. Refused, the player is back at the arena.
void Start(std::shared_ptr<net::DuelData> opponent, bool shouldStartAutomatically);
// The same against whoever is next, at once. Without one the player leaves the present battle.
void StartNext();

}  // namespace meta::DuelBattles
