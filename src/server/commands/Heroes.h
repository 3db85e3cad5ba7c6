#pragma once

#include <memory>

#include "battle/characters/Configs.h"
#include "server/Family.h"

namespace server {

struct OwnedHero {
    std::string id;
    // From 0; -1 for a hero that is still in a chest.
    int32_t level = -1;
    int64_t exp = 0;
    int32_t abilityPower = 100;
};

// Returns the player's heroes in the order in which they came, including those still in a chest.
std::vector<OwnedHero> ReadOwned(Call& call);
// Returns ReadOwned() without the heroes that are still in a chest.
std::vector<OwnedHero> ReadFighters(Call& call);
// Returns the heroes for whom cards are drawn: ReadFighters() without pets, which have to be bought, and
// without heroes that were removed from the table, whose cards players wouldn't see.
std::vector<OwnedHero> ReadSquad(Call& call);
// The player's heroes as the client takes them into battle, without positions.
battle::Configs ReadHeroes(Call& call);
// Whether a hero can wear this skin. Heroes can look like those of the same class from other races.
bool HasSkin(Call& call, const battle::EntityConfig& hero, std::string_view skin);
// The hero's power, from health, damage and ability.
int32_t PowerOf(const OwnedHero& hero);
// The power of the player's talents and eight best heroes. Others hardly ever fight beside these.
int32_t PowerOfPlayer(Call& call);

// The level with which new heroes join late in the campaign: that of the player's fourth best hero. One hero
// far ahead of the others doesn't count. 0 if there are fewer heroes.
int32_t LevelOfNewcomer(Call& call);
// Whether a hero who joins with this level waits at the tower.
bool IsNewcomerWaiting(Call& call, int32_t tower);

// Returns the hero in the next star chest, or an empty id if the player has all of them.
std::string NextHero(Call& call);
// Adds a hero that is shown in a chest. It can't fight until the player gets its cards by GiveCards().
void AnnounceHero(Call& call, const std::string& hero);
void GiveCards(Call& call, const std::string& hero, int32_t count);
// Raises a hero's ability to this power. Returns the increase in percent.
int32_t GiveAbilityPower(Call& call, const std::string& hero, int32_t power);

}  // namespace server
