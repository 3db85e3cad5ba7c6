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
    // Cards, a power in percent, or an amount.
    int32_t value = 0;
    // Whether the hero joins the player.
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
