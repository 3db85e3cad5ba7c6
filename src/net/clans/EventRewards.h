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

// A reward of an event, or one that comes with news.
struct Reward {
    enum class Kind { Chest, Stars, Gold, Gems, Exp, Card };

    Kind kind{};
    // For a card, this is the card's level, or in clan boss events the ability's power in percent.
    int32_t Count = 0;
    // These two select the picture. They are only set for chests and cards.
    foundation::ChestTypeEnum ChestType = foundation::ChestTypeEnum::ArenaEpic;
    std::string HeroName;

    // The name of the kind, which is also the name of its sprite.
    std::string_view Name() const;

    // Returns nothing if the reward is unknown or incomplete.
    static std::optional<Reward> ParseReward(const base::JsonValue& data);
    // Leaves the list unchanged if there is no array under the key.
    static void ParseRewards(const base::JsonValue& data, std::vector<Reward>& rewards, std::string_view key);
};

}  // namespace net::EventRewards
