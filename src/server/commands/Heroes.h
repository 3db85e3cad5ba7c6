#pragma once

#include <memory>

#include "battle/characters/Configs.h"
#include "server/Family.h"

namespace server {

struct OwnedHero {
    std::string id;
    // -1 for one who is still in his chest.
    int32_t level = -1;
    int64_t exp = 0;
    int32_t abilityPower = 100;
};

// Those who have come, in the order in which they came.
std::vector<OwnedHero> ReadOwned(Call& call);
// The same without those who are still in their chests.
std::vector<OwnedHero> ReadFighters(Call& call);
// And without the pets, who only come by purchase: chests and prizes have cards for these.
std::vector<OwnedHero> ReadSquad(Call& call);
// The player's heroes as the client takes them into battle, without places.
battle::Configs ReadHeroes(Call& call);
// Whether a hero can wear it: the looks of his class among other peoples.
bool HasSkin(Call& call, const battle::EntityConfig& hero, std::string_view skin);
// What a hero is worth: he has to stand, to strike, and to cast.
int32_t PowerOf(const OwnedHero& hero);
// Of all his heroes, and of his talents.
int32_t PowerOfPlayer(Call& call);

// Who comes out of the next chest. Empty once all are there.
std::string NextHero(Call& call);
// He is seen in his chest, and fights once the player has got his cards.
void AnnounceHero(Call& call, const std::string& hero);
void GiveCards(Call& call, const std::string& hero, int32_t count);
// Returns by how many percent it has grown.
int32_t GiveAbilityPower(Call& call, const std::string& hero, int32_t power);

}  // namespace server
