#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "battle/characters/HeroUtils.h"

namespace base {
class JsonValue;
}

namespace battle {

// A hero of the player's account.
struct Hero {
    std::string id;
    HeroEnum heroType{};
    int32_t level = 0;
    int64_t exp = 0;
    // In percent.
    int32_t abilityPower = 100;
    std::string skin;
    int32_t power = 0;
    int32_t nextPower = 0;
    bool IsLockOnQuest = false;
    bool IsLockOnChallenge = false;
    bool IsLockedNotReceived = false;
    // The tower that unlocks the hero, from 0.
    int32_t TowerIndex = 0;

    explicit Hero(std::string_view id) : id(id) {}

    HeroClassEnum HeroClass() const { return HeroUtils::GetHeroClass(heroType); }
    bool IsLocked() const { return IsLockOnQuest || IsLockOnChallenge || IsLockedNotReceived; }
    bool HasMoreSkins() const;

    void InternalUnlock();
    // Updates the fields that the account's data contains, and leaves the others.
    void UpdateFromProfile(const base::JsonValue& data);
};

}  // namespace battle
