#pragma once

#include <string>
#include <string_view>

#include "battle/levels/GameType.h"
#include "net/campaign/Campaign.h"

// The battles that begin on the map: those of towers, balloons and the adventure.
namespace meta::MapBattles {

// Asks the server for the level, behind the loading screen, and builds its battle. Refused, the player stays
// where he is.
void Start(battle::GameType type, std::string_view questId, std::string gameName, std::string gameTitle);
// A level of the adventure.
void Play(const net::Quest& level);
// Takes a tower's battle for won, with all stars, and tells whether the server did: administrators alone may.
void WinWithoutBattle(net::Campaign::Tower& tower, engine::Event<bool> done = {});

}  // namespace meta::MapBattles
