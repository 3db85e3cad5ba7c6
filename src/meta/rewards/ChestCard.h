#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace battle {
struct Hero;
}

namespace meta {

// The part of a chest's contents that a single tap reveals.
struct ChestCard {
    enum class CardType { Hero, Ability, Gems, Avatar };

    CardType type{};
    // The name of the hero type, or of the avatar.
    std::string name{};
    // From the player's roster; null for an avatar.
    std::shared_ptr<battle::Hero> hero{};
    // The number of hero cards. Each adds a point to the hero's experience.
    int32_t count = 0;
    // Whether this only announces a new hero. The hero's cards follow in another ChestCard.
    bool shouldBeUnlocked = false;
    // The power of the hero's spell, in percent.
    int32_t abilityPower = 0;
    int32_t heroDeltaPower = 0;
    // The gold paid instead of a spell that is no better than the hero's own.
    int32_t gold = 0;

    // Whether these cards complete the number that the player needs to get the hero.
    bool MakesHeroNew() const;
};

}  // namespace meta
