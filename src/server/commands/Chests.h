#pragma once

#include <string_view>

#include "server/commands/Heroes.h"

namespace server {

// Opens a chest of a kind and writes it into the reply. Its content is the player's when he completes it;
// until then each log-in shows it again.
void OpenChest(Call& call, int32_t type, std::string_view from);
// For a claim whose reply has no chest: the client opens it by itself, as after a log-in.
void SendChest(Call& call, int32_t type, std::string_view from);

struct Cards {
    std::string hero;
    int32_t count = 0;
    bool isNew = false;
};
// A chest's cards go to the weakest of those who fought last.
std::vector<Cards> ShareCards(int32_t count, std::vector<OwnedHero> fighters,
                              const std::vector<std::string>& squad);
// How many he has bought with stars.
int64_t CountStarChests(Call& call);

}  // namespace server
