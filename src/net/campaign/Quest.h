#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/json/JsonValue.h"
#include "net/account/SimpleReward.h"

namespace net {

enum class QuestType { Quest, Challenge, Bonus };
enum class QuestMode { Basic, Easy, Normal, Hard };
// In DIG_2 the tower has coins to collect.
enum class QuestState { NONE, OPEN, COMPLETE, DIG_0, DIG_1, DIG_2 };
BOOST_DESCRIBE_ENUM(QuestState, NONE, OPEN, COMPLETE, DIG_0, DIG_1, DIG_2)

// A level that the server has opened for the player.
struct Quest {
    std::string id;
    // For towers, the number of the tower, from 1.
    std::string name;
    QuestType type{};
    QuestState state{};
    QuestMode questMode{};
    // The player's best result, in stars.
    int32_t completionStatus = 0;
    // How many stars the player needs to open this quest; 0 if none are needed.
    int32_t starsForOpen = 0;
    std::optional<SimpleReward> reward;
    // Values below 1 mean no limit.
    int32_t heroesLimit = -1;
    std::vector<std::string> requiredHeroes;
    // Towers show their coins one after the other, in this order.
    int32_t showCoinOrderIndex = 0;

    Quest() = default;
    explicit Quest(const base::JsonValue& data) { Update(data); }

    // Throws if the data has no id.
    void Update(const base::JsonValue& data);
    bool HasRequiredHeroes() const { return !requiredHeroes.empty(); }
};

}  // namespace net
