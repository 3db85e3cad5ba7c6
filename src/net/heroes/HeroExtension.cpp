/*
 * Answers questions about one hero by combining its lock flags and level with the account's hero
 * manager and campaign.
 */
#include "net/heroes/HeroExtension.h"

#include "base/text/EnumNames.h"
#include "battle/characters/Hero.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"

namespace net::HeroExtension {

bool IsAvailable(const battle::Hero& hero) { return !hero.IsLocked() && hero.level >= 0; }

bool IsMaxLevel(const battle::Hero& hero) {
    return Account::Instance->heroManager->MaxLevelAchieved(hero.level);
}

bool HasUpgrade(const battle::Hero& hero) {
    // The level needs its own check: past the end of the experience table the last entry is used
    // again, so a hero at the maximum level could still have enough experience.
    return !hero.IsLocked() && Account::Instance->heroManager->HeroHasExpForUpgrade(hero) &&
           !IsMaxLevel(hero);
}

bool IsUnlockAvailable(const battle::Hero& hero) {
    const Campaign::Tower* tower = GetLockTower(hero);
    return tower && tower->IsOpen();
}

Campaign::Tower* GetLockTower(const battle::Hero& hero) {
    Campaign& campaign = *Account::Instance->campaign;
    // TowerIndex counts in a different set of towers for each kind of lock. The quest lock wins if
    // both are set.
    if (hero.IsLockOnQuest) return &campaign.GetTower(hero.TowerIndex);
    return hero.IsLockOnChallenge ? &campaign.GetChallengeTower(hero.TowerIndex) : nullptr;
}

std::string GetLocalizedName(const battle::Hero& hero) {
    const std::string term = "CHARACTER/" + std::string(base::EnumName(hero.heroType));
    return foundation::Terms::Say(term);
}

}  // namespace net::HeroExtension
