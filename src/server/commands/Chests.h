#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "server/commands/Heroes.h"

namespace server {

// Predefined content of a chest.
struct ChestContent {
    // Cards for a hero. If the player doesn't have the hero yet, it joins with them.
    struct Cards {
        std::string hero;
        int32_t count = 0;
        bool operator==(const Cards&) const = default;
    };
    // Power in percent. A hero who already has as much brings gold instead. If "hero" is empty, one is drawn.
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
    // If nothing above is set, the content is drawn, and the members below are added to it.
    std::string avatar{};
    int32_t moreGems = 0;
    // The chest's number among chests that were bought together.
    struct Group {
        int32_t current = 0, total = 0;
        bool operator==(const Group&) const = default;
    };
    Group group{};
    bool operator==(const ChestContent&) const = default;
};

// Opens a chest, and writes it as "chest" into the object that is open in the reply: the reply itself or its
// "reward". The player gets the content by the command CompleteChest. Until then, the chest is shown again at
// each log-in. Without "given", the content is drawn by the rules of the chest's type.
void OpenChest(Call& call, int32_t type, std::string_view from, const ChestContent& given = {});
// Gives a chest when the command's reply has no place for it. The client opens the chest by itself, and
// several chests one after another.
void SendChest(Call& call, int32_t type, std::string_view from, const ChestContent& given = {});
// The argument "from" of SendChest() for prizes of a clan's boss.
inline constexpr std::string_view bossChest = "ClanBoss";
// Distributes the cards of a chest among the weakest heroes of the last squad.
std::vector<ChestContent::Cards> ShareCards(int32_t count, std::vector<OwnedHero> fighters,
                                            const std::vector<std::string>& squad);
// The number of chests that the player has bought with stars.
int64_t CountStarChests(Call& call);

}  // namespace server
