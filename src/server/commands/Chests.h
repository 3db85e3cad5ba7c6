#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "server/commands/Heroes.h"

namespace server {

// What is certain to be in a chest.
struct ChestContent {
    // A hero who hasn't come yet joins with them.
    struct Cards {
        std::string hero;
        int32_t count = 0;
        bool operator==(const Cards&) const = default;
    };
    // In percent. Who has as much already gets gold for it. Without a name it is for any of his heroes.
    struct Ability {
        std::string hero{};
        int32_t power = 0;
        bool operator==(const Ability&) const = default;
    };
    std::vector<Cards> heroes{};
    std::vector<Ability> abilities{};
    int32_t gold = 0;
    int32_t gems = 0;
    int32_t exp = 0;
    // Beside these, the rest is drawn.
    std::string avatar{};
    int32_t moreGems = 0;
    // Which one it is of those that were bought together.
    struct Group {
        int32_t current = 0, total = 0;
        bool operator==(const Group&) const = default;
    };
    Group group{};
    bool operator==(const ChestContent&) const = default;
};

// Opens a chest and writes it as "chest" where the reply stands, so also into an open "reward". Its content
// is the player's when he completes it; until then each log-in shows it again. What isn't given is drawn by
// the rules of its kind.
void OpenChest(Call& call, int32_t type, std::string_view from, const ChestContent& given = {});
// For a claim whose reply has no chest: the client opens it by itself, as after a log-in. Several wait for
// each other.
void SendChest(Call& call, int32_t type, std::string_view from, const ChestContent& given = {});
// Where a chest from a clan's boss comes from.
inline constexpr std::string_view bossChest = "ClanBoss";
// A chest's cards go to the weakest of those who fought last.
std::vector<ChestContent::Cards> ShareCards(int32_t count, std::vector<OwnedHero> fighters,
                                            const std::vector<std::string>& squad);
// How many he has bought with stars.
int64_t CountStarChests(Call& call);

}  // namespace server
