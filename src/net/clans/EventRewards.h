#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "foundation/account/ChestTypeEnum.h"

namespace net::EventRewards {

// A prize of an event, or what comes with news.
struct Reward {
    enum class Kind { Chest, Stars, Gold, Gems, Exp, Card };

    Kind kind{};
    // Of a card its level: for clan bosses the ability's power in percent.
    int32_t Count = 0;
    // Whose picture stands for it. Of chests and cards alone.
    foundation::ChestTypeEnum ChestType = foundation::ChestTypeEnum::ArenaEpic;
    std::string HeroName;

    // Also names the sprite.
    std::string_view Name() const;

    // None for a prize that isn't known, or lacks a value.
    static std::optional<Reward> ParseReward(const base::JsonValue& data);
    // Without an array under the key the list stays as it is.
    static void ParseRewards(const base::JsonValue& data, std::vector<Reward>& rewards, std::string_view key);
};

}  // namespace net::EventRewards
