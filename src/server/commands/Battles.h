#pragma once

#include <string>

#include "base/FunctionRef.h"
#include "server/Family.h"
#include "server/Rematch.h"

namespace server {

// A battle on its way.
struct Battle {
    int64_t id = 0;
    std::string quest;
    Start start{};
};

// Begins one with the squad that the command names, and returns its id. The client has asked for its seeds
// before.
int64_t BeginBattle(Call& call, battle::GameType mode, const std::string& quest);
// The battle of an id, or the last one for a quest.
Battle FindBattle(Call& call, battle::GameType mode, std::string_view id);
Battle FindLastBattle(Call& call, battle::GameType mode, std::string_view quest);

// Fights it again from the command's log. Only administrators are believed without it.
Result Judge(Call& call, const Battle& battle);

// The battle is over and can be seen again. The function writes what a list tells of it besides the stars.
void EndBattle(Call& call, const Battle& battle, const Result& result,
               base::FunctionRef<void(base::JsonWriter&)> writeDetails);

// Writes the places of the last squad in a mode.
void WriteLastPlaces(Call& call, base::JsonWriter& writer, battle::GameType mode);
int32_t DrawSeed();

}  // namespace server
