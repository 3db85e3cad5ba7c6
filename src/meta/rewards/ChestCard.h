#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace battle {
struct Hero;
}

namespace meta {

// What one tap brings out of a chest.
struct ChestCard {
    enum class CardType { Hero, Ability, Gems, Avatar };

    CardType type{};
    // Of the hero's kind, or the avatar's.
    std::string name{};
    // Of the player's roster; none on an avatar.
    std::shared_ptr<battle::Hero> hero{};
    // Each adds a point to the hero's experience.
    int32_t count = 0;
    // Announces that the hero joins the player. His cards follow on another one.
    bool shouldBeUnlocked = false;
    // Of the hero's spell, in percent.
    int32_t abilityPower = 0;
    int32_t heroDeltaPower = 0;
    // What a spell that is no better turns into.
    int32_t gold = 0;

    // These are the last cards that the player needs for him.
    bool MakesHeroNew() const;
};

}  // namespace meta
