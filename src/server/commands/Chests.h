#pragma once

#include <string_view>

#include "server/Family.h"

namespace server {

// Opens a chest of a kind and writes it into the reply. Its content is the player's when he completes it;
// until then each log-in shows it again.
void OpenChest(Call& call, int32_t type, std::string_view from);
// One that isn't in the table.
void OpenChest(Call& call, const ChestKind& kind, std::string_view from);
// For a claim whose reply has no chest: the client opens it by itself, as after a log-in.
void SendChest(Call& call, int32_t type, std::string_view from);
// The same with a hero's ability alone.
void SendAbility(Call& call, int32_t type, std::string_view from, const std::string& hero, int32_t power);
// Where one from a clan's boss comes from.
inline constexpr std::string_view bossChest = "ClanBoss";
// How many he has bought with stars.
int64_t CountStarChests(Call& call);

}  // namespace server
