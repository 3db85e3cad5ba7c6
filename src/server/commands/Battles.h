#pragma once

#include <string>

#include "battle/levels/PvpPlayer.h"
#include "server/Family.h"
#include "server/Rematch.h"

namespace server {

// Whether a battle was begun while energy x3 was active, and whether what it reported has used it.
enum class EnergyX3 { None, Active, Used };

// A battle on its way.
struct Battle {
    int64_t id = 0;
    std::string quest;
    EnergyX3 energyX3 = EnergyX3::None;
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

// What a list of battles tells of one besides its result.
struct Summary {
    // What was paid; of a tower, what was kept, in percent.
    int32_t gold = 0;
    int32_t rating = 0;
    // Of the tower, the boss and so on; the opponent's league.
    int32_t level = 0;
    battle::PvpPlayer opponent{1};
};
// The battle is over and can be seen again.
void EndBattle(Call& call, const Battle& battle, const Result& result, const Summary& summary);

// Writes the places of the last squad in a mode, or in a quest with a squad of its own.
void WriteLastPlaces(Call& call, base::JsonWriter& writer, battle::GameType mode,
                     std::string_view quest = {});
// The heroes whom the player last sent to a tower.
std::vector<std::string> LastTowerSquad(Call& call);
int32_t DrawSeed();

}  // namespace server
