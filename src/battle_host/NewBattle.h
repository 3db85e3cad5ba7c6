#pragma once

#include <memory>
#include <string>

#include "battle/levels/GameType.h"
#include "battle/levels/ReplayInfo.h"
#include "engine/core/Event.h"
#include "net/battles/ServerGameInfo.h"

namespace battle_host {

// The name and title of a battle from the menus, and whether it begins without waiting for Play.
struct NewBattle {
    std::string name, title;
    bool shouldStartAutomatically = false;
};

// Creates the battle from its record, with the last positions of the squad from the server's reply.
void Begin(const NewBattle& battle, const net::ServerGameInfo& info,
           std::shared_ptr<battle::ReplayInfo> record);
// Call this instead of Begin() when the server has refused a battle. If the previous battle is still open, it
// is left, and the player is told the reason in the menus. Returns whether there was one.
bool TellThatNothingBegins(battle::GameType mode);
// Returns the handler for a refusal of the current battle after its begin. Calls TellThatNothingBegins(),
// because the battle wouldn't count, unless another battle is open by then.
engine::Event<> TakeRefusal();

}  // namespace battle_host
