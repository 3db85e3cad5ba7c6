#pragma once

namespace meta::BossBattles {

// Starts a battle against the clan boss. If the server refuses, the player is told why in the menus.
void Start(bool shouldStartAutomatically);

}  // namespace meta::BossBattles
