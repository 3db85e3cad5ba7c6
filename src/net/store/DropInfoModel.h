#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <vector>

#include "base/json/JsonValue.h"
#include "battle/characters/HeroEnum.h"

namespace net {

enum class DropItemType { Heroes, Abilities, Gold, Gems, Exp };
BOOST_DESCRIBE_ENUM(DropItemType, Heroes, Abilities, Gold, Gems, Exp)

struct DropItemModel {
    DropItemType type{};
    battle::HeroEnum heroType = battle::HeroEnum::Unknown;
    // Depends on the type: the number of cards, the ability's power in percent, or the amount of a currency.
    int32_t value = 0;
    // Whether the pack unlocks the hero.
    bool shouldUnlock = false;
};

// The contents of a pack.
struct DropInfoModel {
    std::vector<DropItemModel> heroes, abilities, currency;

    DropInfoModel() = default;
    explicit DropInfoModel(const base::JsonValue& data);

    const DropItemModel* Find(DropItemType currencyType) const;
};

}  // namespace net
