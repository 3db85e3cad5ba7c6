#pragma once

#include <memory>
#include <string>

#include "battle/levels/GameType.h"
#include "battle/levels/ReplayInfo.h"
#include "engine/core/Event.h"
#include "net/battles/ServerGameInfo.h"

namespace battle_host {

// How a battle that begins in the menus is called, and whether it waits for the squad to be arranged.
struct NewBattle {
    std::string name, title;
    bool shouldStartAutomatically = false;
};

// Builds it from its record; the squad's last places came with the server's answer.
void Begin(const NewBattle& battle, const net::ServerGameInfo& info,
           std::shared_ptr<battle::ReplayInfo> record);
// In its place, when the server has refused it. There may still be the one whose result has led here: it is
// left, and the player reads why when he is back in the menus. False when there was none.
bool TellThatNothingBegins(battle::GameType mode);
// Takes the server's answer that it refuses the present battle, which has begun already: it would count for
// nothing, and is left in the same way. Another battle's refusal is nobody's any more.
engine::Event<> TakeRefusal();

}  // namespace battle_host
