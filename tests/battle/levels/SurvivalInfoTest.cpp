/*
 * Checks the table of survival checkpoints: reading it from JSON, the links between checkpoints,
 * the lookups that use these links, and the snapshot form. Listed checkpoints may leave gaps,
 * which reading fills so that each index has an entry; the links to rollback points and chests are
 * then worked out for all of them.
 */
#include "battle/levels/SurvivalInfo.h"

#include "base/json/JsonDocument.h"
#include "base/json/JsonError.h"
#include "battle/Forms.h"

namespace battle {
namespace {

SurvivalInfo ReadTable(std::string_view json) {
    const base::JsonDocument document(json);
    return SurvivalInfo(document.Root());
}

// Takes one field from all checkpoints, so that a link can be compared as a whole row by index.
std::vector<int32_t> Column(const SurvivalInfo& info, int32_t CheckpointInfo::*field) {
    std::vector<int32_t> values;
    for (const CheckpointInfo& checkpoint : info.checkpointsInfo) values.push_back(checkpoint.*field);
    return values;
}

// Checkpoints 1 and 3 are missing on purpose. Rollback points are 2 and 5, the only star is at 2
// and the only chest at 4.
constexpr std::string_view table = R"({"checkpoints":[{"cp":0},{"cp":2,"rollback":true,"stars":1},
    {"cp":4,"chest":7,"gold":5},{"cp":5,"rollback":true}]})";

TEST(SurvivalInfoTest, LinksTheCheckpoints) {
    const SurvivalInfo info = ReadTable(table);
    using Values = std::vector<int32_t>;
    EXPECT_EQ(Column(info, &CheckpointInfo::index), (Values{0, 1, 2, 3, 4, 5}));
    // A rollback point is its own previous one, but its next one lies further on: 2 leads to 5.
    // The last has nothing after it and points to itself.
    EXPECT_EQ(Column(info, &CheckpointInfo::prevRollback), (Values{0, 0, 2, 2, 2, 5}));
    EXPECT_EQ(Column(info, &CheckpointInfo::nextRollback), (Values{2, 2, 5, 5, 5, 5}));
    // Chests work alike, except that -1 marks none. At 4 the chest is already the current one and
    // no longer the next.
    EXPECT_EQ(Column(info, &CheckpointInfo::nextChestCheckpoint), (Values{4, 4, 4, 4, -1, -1}));
    EXPECT_EQ(Column(info, &CheckpointInfo::currChestCheckpoint), (Values{-1, -1, -1, -1, 4, 4}));
    ASSERT_EQ(info.checkpointsInfoChests.Count(), 1);
    EXPECT_EQ(info.checkpointsInfoChests[0], info.checkpointsInfo[4]);
    EXPECT_EQ(info.checkpointsInfo[4].Distance(), 200);

    EXPECT_EQ(info.GetCurrentRollback(3), 2);
    // Beyond the table the last rollback point still holds, while the chest lookup for 6 below
    // finds nothing.
    EXPECT_EQ(info.GetCurrentRollback(10), 5);
    EXPECT_TRUE(info.IsRollback(2));
    EXPECT_FALSE(info.IsRollback(6));
    EXPECT_TRUE(info.IsStar(2));
    EXPECT_EQ(info.GetNextChestCheckpoint(3)->gold, 5);
    EXPECT_EQ(info.GetNextChestCheckpoint(4), nullptr);
    EXPECT_EQ(info.GetCurrentChestCheckpoint(5)->chest, 7);
    EXPECT_EQ(info.GetCurrentChestCheckpoint(6), nullptr);
}

TEST(SurvivalInfoTest, ShowsStarsBeforeAChest) {
    const SurvivalInfo info = ReadTable(table);
    const SurvivalInfo moreStars =
        ReadTable(R"({"checkpoints":[{"cp":1,"stars":1},{"cp":2,"stars":1},{"cp":3,"chest":1}]})");
    EXPECT_TRUE(info.NeedAnimateStars(0, 2));
    EXPECT_FALSE(info.NeedAnimateStars(0, 1));
    EXPECT_FALSE(info.NeedAnimateStars(3, 2));
    EXPECT_FALSE(info.NeedAnimateStars(0, 5));
    EXPECT_TRUE(info.NeedAnimateStars(0, 9));
    EXPECT_FALSE(info.NeedAnimateStars(6, 9));
    // With stars at 1 and 2 before the chest at 3, reaching the first star isn't enough; it takes
    // the second.
    EXPECT_FALSE(moreStars.NeedAnimateStars(0, 1));
    EXPECT_TRUE(moreStars.NeedAnimateStars(0, 2));
}

TEST(SurvivalInfoTest, HasOneCheckpointAtLeast) {
    for (const char* json : {"{}", R"({"checkpoints":[]})"}) {
        const SurvivalInfo info = ReadTable(json);
        // Even without any entries there is a default checkpoint 0, so lookups at the start have
        // something to read.
        EXPECT_EQ(info.checkpointsInfo, std::vector<CheckpointInfo>(1)) << json;
        EXPECT_FALSE(info.IsStar(0));
        EXPECT_EQ(info.GetNextChestCheckpoint(0), nullptr);
    }
    // An empty SurvivalInfo must not fail, either.
    EXPECT_EQ(SurvivalInfo().GetCurrentRollback(3), 0);
}

TEST(SurvivalInfoTest, RefusesWhatIsNoTable) {
    // The number "cp" is required, must not be negative and has to rise from entry to entry. The
    // last case would need 2147483648 entries once the gaps were filled, more than a 32-bit count
    // can hold.
    for (const char* json :
         {R"({"checkpoints":[{"gold":1}]})", R"({"checkpoints":[{"cp":"1"}]})",
          R"({"checkpoints":[{"cp":1,"chest":"x"}]})", R"({"checkpoints":[{"cp":3},{"cp":2}]})",
          R"({"checkpoints":[{"cp":-1},{"cp":2}]})", R"({"checkpoints":[{"cp":2147483647}]})"}) {
        EXPECT_THROW(ReadTable(json), base::JsonError) << json;
    }
}

TEST(SurvivalInfoTest, TravelsInASnapshot) {
    const SurvivalInfo info = ReadTable(table);
    const auto stored = Stored(info);
    // Two counts, and seven entries of nine numbers and a flag.
    EXPECT_EQ(stored.size(), (2 * 32 + 7 * (9 * 32 + 1) + 7) / 8u);
    SurvivalInfo restored;
    Restore(restored, stored);
    EXPECT_EQ(restored.checkpointsInfo, info.checkpointsInfo);
    EXPECT_EQ(restored.checkpointsInfoChests[0], info.checkpointsInfo[4]);
}

}  // namespace
}  // namespace battle
