/*
 * Parses several documents into one list of medal rewards and checks when the list changes.
 */
#include "net/events/MedalReward.h"

#include <gtest/gtest.h>

#include "base/json/JsonDocument.h"

namespace net {
namespace {

TEST(MedalRewardTest, KeepsTheListUntilTheServerTellsAnotherOne) {
    std::vector<MedalReward> rewards;
    const auto parse = [&](const char* json) {
        const base::JsonDocument document(json);
        MedalReward::ParseMedalsInfo(document.Root(), rewards);
        std::string medals;
        for (const MedalReward& reward : rewards)
            medals += std::to_string(reward.placeFrom) + '-' + std::to_string(reward.placeTo) + ':' +
                      std::to_string(reward.count) + ' ';
        return medals;
    };
    EXPECT_EQ(parse(R"({ "medalRewards": [{ "from": 1, "to": 3, "medals": 7 }] })"), "1-3:7 ");
    // A missing key leaves the list from the call before untouched, so the order of these calls
    // matters.
    EXPECT_EQ(parse("{}"), "1-3:7 ");
    // An explicit null is different from a missing key: it replaces the list by three built-in
    // ranges.
    EXPECT_EQ(parse(R"({ "medalRewards": null })"), "1-5:100 6-10:50 11-15:20 ");
}

}  // namespace
}  // namespace net
