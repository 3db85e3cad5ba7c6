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
// Call this instead of Begin() when the server has refused a battle. Tells the player why. If the previous
// battle is still open, leaves it first and returns true.
bool TellThatNothingBegins(battle::GameType mode);
// Returns a handler for when the server refuses the current battle after its start. If that battle is still
// open, the handler calls TellThatNothingBegins(), because the result wouldn't count.
engine::Event<> TakeRefusal();

}  // namespace battle_host
