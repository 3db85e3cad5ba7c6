#pragma once

#include <cstdint>
#include <vector>

#include "base/json/JsonValue.h"
#include "battle/combat/abilities/AbilityQualityType.h"
#include "foundation/account/ChestTypeEnum.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// The price and the possible contents of a kind of chest.
class ChestInfo {
public:
    struct AbilityInfo {
        // In percent.
        double Chance = 0;
        battle::AbilityQualityType Quality{};
    };

    // Throws if the type, the number of cards or the price is missing.
    explicit ChestInfo(const base::JsonValue& data);

    foundation::ChestTypeEnum ChestType{};
    int32_t HeroesCardsCount = 0;
    foundation::PriceInfo Price;
    int32_t GoldMin = 0;
    int32_t GoldMax = 0;
    int32_t ExpMin = 0;
    int32_t ExpMax = 0;
    std::vector<AbilityInfo> abilities;

    bool IsStarChest() const { return Price.Currency() == foundation::PriceInfo::CurrencyType::Stars; }
    int32_t AbilitiesCount() const { return static_cast<int32_t>(abilities.size()); }
    // Whether the chances add up to 100 %, so that the chest always contains an ability card.
    bool IsGuaranteed() const;
    battle::AbilityQualityType GuaranteedQuality() const {
        return abilities.empty() ? battle::AbilityQualityType::Gray : abilities.front().Quality;
    }
    // Clamps the index. Returns null if the chest contains no ability cards.
    const AbilityInfo* GetAbility(int32_t index) const;
};

}  // namespace net
