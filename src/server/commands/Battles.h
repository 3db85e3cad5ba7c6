#pragma once

#include <optional>
#include <string>

#include "battle/levels/PvpPlayer.h"
#include "server/Family.h"
#include "server/Rematch.h"

namespace server {

// Whether a battle began with the booster "energy x3", and whether it has reported using the booster.
enum class EnergyX3 { None, Active, Used };

// A battle that has been started.
struct Battle {
    int64_t id = 0;
    std::string quest;
    EnergyX3 energyX3 = EnergyX3::None;
    Start start{};
};

// Starts a battle with the squad in the command, and returns its id. The client has to request the seeds
// first, by GetGameInfo.
int64_t BeginBattle(Call& call, battle::GameType mode, const std::string& quest);
// These two return an unfinished battle: by its id, or the last one for a quest. Refuse if there is none.
Battle FindBattle(Call& call, battle::GameType mode, std::string_view id);
Battle FindLastBattle(Call& call, battle::GameType mode, std::string_view quest);

// Simulates the battle again from the command's log. Only administrators may claim a result without one.
Result Judge(Call& call, const Battle& battle);

// Details that lists of battles show beside the result.
struct Summary {
    // The gold that was paid; for towers, the percentage that the enemies haven't stolen.
    int32_t gold = 0;
    int32_t rating = 0;
    // The number of the tower, the level of the boss and so on; for duels the opponent's league.
    int32_t level = 0;
    battle::PvpPlayer opponent{1};
};
// Stores the result of a battle, and its record for replays.
void EndBattle(Call& call, const Battle& battle, const Result& result, const Summary& summary);

// Writes the positions of the last squad in a mode, or in a quest with a squad of its own.
void WriteLastPlaces(Call& call, base::JsonWriter& writer, battle::GameType mode,
                     std::string_view quest = {});
// The heroes that the player last took into a battle of this mode, or else of any mode. Challenges don't
// count, because they may name their heroes.
std::vector<std::string> LastSquad(Call& call, std::optional<battle::GameType> mode = {});
int32_t DrawSeed(Call& call);

}  // namespace server
