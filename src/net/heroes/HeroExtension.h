#pragma once

#include <string>

#include "net/campaign/Campaign.h"

namespace battle {
struct Hero;
}

// Rules that concern a single hero of the player. All functions require a logged-in account.
namespace net::HeroExtension {

bool IsAvailable(const battle::Hero& hero);
bool IsMaxLevel(const battle::Hero& hero);
bool HasUpgrade(const battle::Hero& hero);
// Whether the tower at which the hero waits is open.
bool IsUnlockAvailable(const battle::Hero& hero);
// The campaign or challenge tower at which the hero waits, or null.
Campaign::Tower* GetLockTower(const battle::Hero& hero);
std::string GetLocalizedName(const battle::Hero& hero);

}  // namespace net::HeroExtension
