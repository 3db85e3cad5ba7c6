#pragma once

namespace meta::BossBattles {

// Starts a battle against the clan boss. If the server refuses, the player returns to the menus.
void Start(bool shouldStartAutomatically);

}  // namespace meta::BossBattles
