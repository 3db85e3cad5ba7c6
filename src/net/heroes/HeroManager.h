#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "battle/characters/Configs.h"
#include "battle/characters/HeroUtils.h"
#include "battle/levels/GameType.h"
#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"

namespace battle {
struct Hero;
}

namespace net {

// The player's heroes, and what their levels cost.
class HeroManager {
public:
    // In the order in which the server sent them. Heroes are updated in place, so that screens can keep them.
    std::vector<std::shared_ptr<battle::Hero>> Heroes;
    // The experience needed to reach each level from the previous one. New heroes have level 0.
    std::vector<int32_t> heroLevelsExpDelta;
    std::vector<foundation::PriceInfo> heroLevelsUpgradePrice;
    int32_t MaxLevel = 24;
    bool HasDiscount = false;
    // Prices are multiplied by this: 0.7 takes 30 % off.
    double heroUpgradeDiscount = 0;
    base::DateTime heroUpgradeDiscountTime = base::MinDateTime;

    static inline engine::GuardedEvent<> EventHeroesUpdated;
    static inline engine::GuardedEvent<battle::Hero&> EventHeroUpgraded;

    void UpdateStaticData(const base::JsonValue& document);
    // Adds and updates heroes. With "force", all heroes that the data doesn't contain are removed.
    void UpdateData(const base::JsonValue& data, bool force);

    // These two return null if the player has no such hero.
    std::shared_ptr<battle::Hero> GetHeroById(std::string_view id) const;
    std::shared_ptr<battle::Hero> GetHeroByType(battle::HeroEnum type) const;
    int32_t GetHeroNextLevelExp(int32_t level) const;
    bool HeroHasExpForUpgrade(int32_t level, int64_t exp) const { return exp >= GetHeroNextLevelExp(level); }
    bool HeroHasExpForUpgrade(const battle::Hero& hero) const;
    bool MaxLevelAchieved(int32_t level) const { return level >= MaxLevel; }
    foundation::PriceInfo GetHeroUpgradePrice(int32_t level) const;
    foundation::PriceInfo GetHeroUpgradePriceUndiscounted(int32_t level) const;
    // Returns the heroes who can be chosen for a battle. Their positions aren't set yet.
    battle::Configs CreateEntitiesList(battle::GameType type, bool includeNotAvailable) const;

private:
    std::shared_ptr<battle::Hero> UpdateHero(const base::JsonValue& data);
    void BindToTowers();
};

}  // namespace net
