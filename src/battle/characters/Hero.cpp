/*
 * Applies the account's data to a hero and manages its locks. A "locked" entry replaces all three
 * lock flags together and leaves at most one set, while data without it keeps them as they were.
 */
#include "battle/characters/Hero.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"
#include "battle/characters/ParseNumber.h"

namespace battle {

bool Hero::HasMoreSkins() const { return std::ranges::count(HeroUtils::BaseHeroes(), heroType) > 0; }

void Hero::InternalUnlock() { IsLockOnQuest = IsLockOnChallenge = IsLockedNotReceived = false; }

void Hero::UpdateFromProfile(const base::JsonValue& data) {
    if (data.Find("agent")) {
        std::string agent;
        base::GetString(data, "agent", agent);
        heroType = HeroUtils::ParseType(agent);
    }
    base::GetInt(data, "level", level);
    base::GetLong(data, "exp", exp);
    base::GetInt(data, "abilityPower", abilityPower);
    base::GetString(data, "skin", skin);
    base::GetInt(data, "power", power);
    base::GetInt(data, "nextPower", nextPower);

    const auto locked = data.Find("locked");
    if (!locked) return;
    InternalUnlock();
    const auto lockedBy = [&](std::string_view key, bool& flag) {
        if (!locked->Find(key)) return false;
        std::string tower;
        base::GetStringAnyway(*locked, key, tower);
        // The data counts towers from 1, so "3" gives index 2.
        TowerIndex = ParseWhole(tower) - 1;
        return flag = true;
    };
    // A quest takes precedence: once it is found, "challenge" isn't looked up and can't overwrite
    // TowerIndex.
    if (lockedBy("quest", IsLockOnQuest) || lockedBy("challenge", IsLockOnChallenge)) return;
    IsLockedNotReceived = locked->Find("not_received").has_value();
}

}  // namespace battle
