#pragma once

#include <string>
#include <string_view>

#include "battle/levels/GameType.h"
#include "net/campaign/Campaign.h"

// The battles that begin on the map: those of towers, balloons and the adventure.
namespace meta::MapBattles {

// Requests the level behind the loading screen, and starts its battle. If the server refuses, the player
// stays on the map.
void Start(battle::GameType type, std::string_view questId, std::string gameName, std::string gameTitle);
// Starts a level of the adventure.
void Play(const net::Quest& level);
// Wins a tower with all stars, without a battle. Calls back with false if the player isn't an administrator.
void WinWithoutBattle(net::Campaign::Tower& tower, engine::Event<bool> done = {});

}  // namespace meta::MapBattles
