/*
 * Adds a card's count to the hero's experience to find out whether the hero can now be obtained.
 */
#include "meta/rewards/ChestCard.h"

#include "battle/characters/Hero.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"

namespace meta {

bool ChestCard::MakesHeroNew() const {
    // The type is tested first, because an avatar has no hero to read.
    return type == CardType::Hero && !hero->IsLocked() && hero->level < 0 &&
           net::Account::Instance->heroManager->HeroHasExpForUpgrade(hero->level, hero->exp + count);
}

}  // namespace meta
