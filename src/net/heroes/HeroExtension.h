#pragma once

#include <string>

#include "net/campaign/Campaign.h"

namespace battle {
struct Hero;
}

// What the game's rules say about one hero of the player. Needs an account.
namespace net::HeroExtension {

bool IsAvailable(const battle::Hero& hero);
bool IsMaxLevel(const battle::Hero& hero);
bool HasUpgrade(const battle::Hero& hero);
// The tower that he waits at is open.
bool IsUnlockAvailable(const battle::Hero& hero);
// The campaign or challenge tower that he waits at, or null.
Campaign::Tower* GetLockTower(const battle::Hero& hero);
std::string GetLocalizedName(const battle::Hero& hero);

}  // namespace net::HeroExtension
