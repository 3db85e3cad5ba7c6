/*
 * Merges hero data from the server into the player's list, and keeps towers in step with the
 * heroes locked there. UpdateStaticData() fills the level tables and the discount, which the
 * experience and price queries read. UpdateData() passes the entries to UpdateHero(), removes
 * absent heroes if forced, then binds the towers and raises EventHeroesUpdated.
 */
#include "net/heroes/HeroManager.h"

#include <algorithm>
#include <cmath>

#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/campaign/Campaign.h"
#include "net/heroes/HeroExtension.h"
#include "net/store/CampaignHeroOffer.h"

namespace net {

using battle::Hero;
using foundation::PriceInfo;

namespace {

// Returns the table's entry for the level after this one, or the last entry if there is none.
template <class T>
const T& NextLevel(const std::vector<T>& table, int32_t level) {
    // The table must not be empty, which callers check. With 25 entries, level 3 gives entry 4 and
    // level 24 stays at entry 24. The 64-bit sum can't overflow.
    const int64_t last = std::ssize(table) - 1;
    return table[static_cast<size_t>(std::clamp<int64_t>(int64_t{level} + 1, 0, last))];
}

// Rounds halves to even. The result is clamped.
int32_t Round(double value) {
    constexpr double most = std::numeric_limits<int32_t>::max();
    // Clamped before the cast, because converting a double outside the range of int32_t is
    // undefined.
    return static_cast<int32_t>(std::clamp(std::nearbyint(value), -most, most));
}

void LeaveTower(const Hero& hero) {
    if (Campaign::Tower* const tower = HeroExtension::GetLockTower(hero)) tower->SetHero(nullptr);
}

}  // namespace

void HeroManager::UpdateStaticData(const base::JsonValue& document) {
    // Each table is replaced only if its key is present, so a partial document keeps the others.
    if (document.Find("heroLevelsUpgradePrice")) {
        heroLevelsUpgradePrice.clear();
        GetArray(document, "heroLevelsUpgradePrice",
                 [&](base::JsonValue price) { heroLevelsUpgradePrice.emplace_back(price); });
    }
    if (document.Find("heroLevelsExpDelta")) {
        heroLevelsExpDelta.clear();
        GetArray(document, "heroLevelsExpDelta",
                 [&](base::JsonValue exp) { heroLevelsExpDelta.push_back(exp.AsInt()); });
        // Levels start at 0, so 25 entries give a maximum of 24.
        MaxLevel = static_cast<int32_t>(heroLevelsExpDelta.size()) - 1;
    }
    const auto end = document.Find("heroUpgradeDiscountTime");
    if (!end) return;
    // A null end time switches the discount off, while a missing key leaves it as it was.
    HasDiscount = end->Type() != base::JsonType::Null;
    if (!HasDiscount) return;
    AccountHelper::GetLocalTime(document, "heroUpgradeDiscountTime", heroUpgradeDiscountTime);
    GetDouble(document, "heroUpgradeDiscount", heroUpgradeDiscount);
}

void HeroManager::UpdateData(const base::JsonValue& data, bool force) {
    std::vector<std::shared_ptr<Hero>> forced;
    GetArray(data, [&](base::JsonValue entry) {
        // UpdateHero() reads the id without checking it, so entries without a string id are
        // skipped here.
        if (!entry.Find("id", base::JsonType::String)) return;
        forced.push_back(UpdateHero(entry));
    });
    if (force) {
        // Removed heroes must leave their towers before the list is replaced, or the towers would
        // still refer to them. Comparing pointers works because UpdateHero() returns the existing
        // object for a known id.
        for (const auto& hero : Heroes)
            if (!std::ranges::count(forced, hero)) LeaveTower(*hero);
        Heroes = std::move(forced);
    }
    if (Account::Instance) Account::Instance->offerManager->UpdateState();
    // Runs after all entries, because a hero leaving a tower clears it even if another hero has
    // just moved in. Listeners of the event then find the towers already bound.
    BindToTowers();
    EventHeroesUpdated();
}

std::shared_ptr<Hero> HeroManager::UpdateHero(const base::JsonValue& data) {
    const std::string_view id = data["id"].AsString();
    auto hero = GetHeroById(id);
    if (!hero) hero = Heroes.emplace_back(std::make_shared<Hero>(id));
    // A copy, because the update changes the hero in place and the old lock is still needed below.
    const Hero before = *hero;
    hero->UpdateFromProfile(data);
    const Campaign::Tower* const tower = HeroExtension::GetLockTower(*hero);
    if (HeroExtension::GetLockTower(before) != tower) {
        LeaveTower(before);
        // The towers differ, so having none now means that the hero was locked before and has been
        // released. A move to another tower doesn't count as an unlock.
        if (!tower && Account::Instance) Account::Instance->offerManager->UnlockHero(*hero);
    }
    return hero;
}

void HeroManager::BindToTowers() {
    for (const auto& hero : Heroes) {
        if (Campaign::Tower* tower = HeroExtension::GetLockTower(*hero)) tower->SetHero(hero);
    }
}

std::shared_ptr<Hero> HeroManager::GetHeroById(std::string_view id) const {
    const auto found = std::ranges::find(Heroes, id, [](const auto& hero) { return hero->id; });
    return found == Heroes.end() ? nullptr : *found;
}

std::shared_ptr<Hero> HeroManager::GetHeroByType(battle::HeroEnum type) const {
    const auto found = std::ranges::find(Heroes, type, [](const auto& hero) { return hero->heroType; });
    return found == Heroes.end() ? nullptr : *found;
}

int32_t HeroManager::GetHeroNextLevelExp(int32_t level) const {
    // Without a table, 1 is returned, so a hero needs at least 1 experience.
    return heroLevelsExpDelta.empty() ? 1 : NextLevel(heroLevelsExpDelta, level);
}

bool HeroManager::HeroHasExpForUpgrade(const Hero& hero) const {
    return HeroHasExpForUpgrade(hero.level, hero.exp);
}

PriceInfo HeroManager::GetHeroUpgradePrice(int32_t level) const {
    if (heroLevelsUpgradePrice.empty()) return {};
    PriceInfo price = NextLevel(heroLevelsUpgradePrice, level);
    // With a factor of 0.7, a price of 50 becomes 35.
    if (HasDiscount) price.Value = Round(heroUpgradeDiscount * price.Value);
    return price;
}

PriceInfo HeroManager::GetHeroUpgradePriceUndiscounted(int32_t level) const {
    PriceInfo price = GetHeroUpgradePrice(level);
    if (heroUpgradeDiscount != 0) price.Value = Round(price.Value / heroUpgradeDiscount);
    return price;
}

battle::Configs HeroManager::CreateEntitiesList(battle::GameType type, bool includeNotAvailable) const {
    battle::Configs squad;
    for (const auto& hero : Heroes) {
        if (!includeNotAvailable && !HeroExtension::IsAvailable(*hero)) continue;
        // Pets are left out of all battles but the arena, even if unavailable heroes are included.
        if (hero->HeroClass() == battle::HeroClassEnum::Pet && type != battle::GameType::arena) continue;
        // Only a quest lock passes on its tower's index. A hero locked on a challenge gets none.
        const Campaign::Tower* tower = hero->IsLockOnQuest ? HeroExtension::GetLockTower(*hero) : nullptr;
        auto config =
            std::make_shared<battle::EntityConfig>(*hero, tower ? std::optional(tower->Index) : std::nullopt);
        config->SetInvalidPosition();
        squad.Add(std::move(config));
    }
    return squad;
}

}  // namespace net
