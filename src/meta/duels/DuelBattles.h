#pragma once

#include <memory>

namespace net {
struct DuelData;
}

// Starts duels: from the arena, from an opponent's card, or right after another duel.
namespace meta::DuelBattles {

// Starts a duel behind the loading screen. If the server refuses, the player returns to the arena.
void Start(std::shared_ptr<net::DuelData> opponent, bool shouldStartAutomatically);
// Starts a duel with the next opponent, which begins automatically. Without one, leaves the current battle.
void StartNext();

}  // namespace meta::DuelBattles
