/*
 * Checks that the random streams of a battle don't disturb each other, that they can be stored and
 * continued, and that impossible stored counters are refused. The first two tests compare with
 * written-out numbers, so a change to the generator or to the use of the seeds shows up even if
 * storing and restoring still agree.
 */
#include "battle/stepping/RandomSystem.h"

#include <array>

#include "base/serialization/StreamError.h"
#include "battle/Forms.h"

namespace battle {
namespace {

TEST(RandomSystemTest, KeepsItsStreamsApart) {
    RandomSystem system(0, 1, 42);
    for (auto [level, game, battle] :
         {std::array{72, 24, 66}, {81, 11, 14}, {76, 46, 12}, {55, 77, 52}, {20, 65, 16}}) {
        EXPECT_EQ(system.LevelRandomNext(100), level);
        // This draw and the additional one below lie between the others on purpose. If they shared
        // a stream with them, the expected numbers would shift.
        system.VisualRandomNext(0, 100);
        EXPECT_EQ(system.GameRandomNext(0, 100), game);
        system.GameAdditionalRandomOneFP();
        EXPECT_EQ(system.BattleRandomNext(100), battle);
    }
}

TEST(RandomSystemTest, DrawsSharesInSteps) {
    RandomSystem system(0, 1, 0);
    // The system draws 25 and 11 from 0 to 100.
    EXPECT_EQ(system.GameRandomOneFP(), FP(25) / FP(100));
    EXPECT_EQ(system.GameRandomOneFP(), FP(11) / FP(100));
    for (int i = 0; i < 100; i++) {
        const float spread = system.VisualRandomNext(-0.5f, 0.25f);
        EXPECT_GE(spread, -0.5f);
        EXPECT_LE(spread, 0.25f);
    }
}

TEST(RandomSystemTest, GoesOnWhereItWasStored) {
    RandomSystem system(5, 6, 7);
    // The streams advance by different amounts, so that mixed-up counters would be noticed.
    for (int i = 0; i < 1000; i++) system.LevelRandomNext(3, 9);
    for (int i = 0; i < 10; i++) system.GameRandomOneFP();
    system.BattleRandomNext(4);
    system.GameAdditionalRandomNextFP(0, 10);

    const auto stored = Stored(system);
    // Other seeds than the original's, so equal draws can only come from the stored data.
    RandomSystem restored(1, 2, 3);
    Restore(restored, stored);
    EXPECT_EQ(Stored(restored), stored);
    for (int i = 0; i < 20; i++) {
        EXPECT_EQ(restored.LevelRandomNext(1000), system.LevelRandomNext(1000));
        EXPECT_EQ(restored.BattleRandomNext(1000), system.BattleRandomNext(1000));
        EXPECT_EQ(restored.GameRandomNext(0, 1000), system.GameRandomNext(0, 1000));
        EXPECT_EQ(restored.GameAdditionalRandomNextFP(0, 1000), system.GameAdditionalRandomNextFP(0, 1000));
    }
}

TEST(RandomSystemTest, RefusesImpossibleCounters) {
    RandomSystem system(5, 6, 7);
    // Below zero, one above 1 << 24 (16,777,217), and the largest value.
    for (int32_t used : {-1, (1 << 24) + 1, INT32_MAX}) {
        for (int counter = 0; counter < 3; counter++) {
            base::BitStreamWriter writer;
            // These seven are the seeds and the state of the additional stream.
            for (int i = 0; i < 7; i++) writer.Write(int32_t{1});
            // Only one counter is wrong at a time, which proves that each of the three is checked.
            for (int i = 0; i < 3; i++) writer.Write(i == counter ? used : 0);
            EXPECT_THROW(Restore(system, writer.GetSerializedData()), base::StreamError) << used;
        }
    }
}

}  // namespace
}  // namespace battle
