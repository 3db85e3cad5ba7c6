#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/json/JsonValue.h"
#include "battle/characters/HeroUtils.h"
#include "foundation/account/ChestTypeEnum.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// Cards of a hero. Each gives the hero a point of experience.
struct HeroReward {
    battle::HeroEnum type{};
    int32_t count = 0;
    // Whether these cards unlock the hero.
    bool shouldBeUnlocked = false;

    HeroReward() = default;
    explicit HeroReward(const base::JsonValue& data);
};

// A card that raises the power of a hero's ability, in percent. Becomes gold if the power is already as high.
struct AbilityPowerReward {
    battle::HeroEnum type{};
    int32_t power = 0;
    int32_t gold = 0;
    int32_t heroDeltaPower = 0;

    AbilityPowerReward() = default;
    explicit AbilityPowerReward(const base::JsonValue& data);
};

// The position in a series of chests that are opened one after the other.
struct ChestGroup {
    int32_t current = 0;
    int32_t total = 0;
};

// A chest that the server has opened, with all that it holds.
class Chest {
public:
    Chest() = default;
    // Throws if the chest's type is missing or a card is incomplete.
    explicit Chest(const base::JsonValue& data);

    std::optional<foundation::PriceInfo> price;
    std::string from;
    std::vector<HeroReward> heroes;
    std::vector<AbilityPowerReward> abilityPowers;
    int32_t gold = 0;
    int32_t gems = 0;
    int32_t exp = 0;
    int32_t adsFree = 0;
    foundation::ChestTypeEnum type{};
    std::string id;
    std::optional<ChestGroup> group;
    std::string avatar;

    bool HasResources() const { return gold > 0 || gems > 0 || exp > 0; }
    bool HasAdsFree() const { return adsFree > 0; }
    bool HasHeroesCards() const { return !heroes.empty(); }
    bool HasAbilitiesCards() const { return !abilityPowers.empty(); }
    int32_t GetGoldFromAbilities() const;
};

}  // namespace net
