/*
 * Updates a hero from profile data and works out what keeps it locked. Lock flags change only if
 * the data has a "locked" entry; they are all cleared first, so at most one is set afterwards.
 */
#include "battle/world/Hero.h"

#include <algorithm>

#include "battle/world/ParseNumber.h"
#include "math/json/JsonExtensions.h"

namespace battle {

bool Hero::HasMoreSkins() const { return std::ranges::count(HeroUtils::BaseHeroes(), heroType) > 0; }

void Hero::InternalUnlock() { IsLockOnQuest = IsLockOnChallenge = IsLockedNotReceived = false; }

void Hero::UpdateFromProfile(const math::JsonValue& data) {
    // Without this test, a missing agent would replace heroType with the result of parsing an
    // empty string.
    if (data.Find("agent")) {
        std::string agent;
        math::GetString(data, "agent", agent);
        heroType = HeroUtils::ParseType(agent);
    }
    math::GetInt(data, "level", level);
    math::GetLong(data, "exp", exp);
    math::GetInt(data, "abilityPower", abilityPower);
    math::GetString(data, "skin", skin);
    math::GetInt(data, "power", power);
    math::GetInt(data, "nextPower", nextPower);

    const auto locked = data.Find("locked");
    if (!locked) return;
    InternalUnlock();
    const auto lockedBy = [&](std::string_view key, bool& flag) {
        if (!locked->Find(key)) return false;
        std::string tower;
        math::GetStringAnyway(*locked, key, tower);
        // Towers are stored counting from zero, so "5" becomes 4.
        TowerIndex = ParseWhole(tower) - 1;
        return flag = true;
    };
    // A quest takes precedence over a challenge.
    if (lockedBy("quest", IsLockOnQuest) || lockedBy("challenge", IsLockOnChallenge)) return;
    IsLockedNotReceived = locked->Find("not_received").has_value();
}

}  // namespace battle
