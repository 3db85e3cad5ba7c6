#include "battle/stepping/StateHash.h"

#include "battle/Campaign.h"
#include "battle/Characters.h"

namespace battle {
namespace {

constexpr int32_t steps = 1600;

// The hash after every step of a battle that is played live.
std::vector<uint64_t> Play(Campaign& battle) {
    std::vector<uint64_t> hashes;
    while (hashes.size() < steps) {
        battle.SendInput();
        battle.game.Simulate();
        hashes.push_back(StateHash(battle.game));
    }
    return hashes;
}

// Behaviours copy these from a configuration, whose stored form has no place for them.
void ExpectSameHiddenValues(GameFrame& a, GameFrame& b) {
    for (const EntityRef& unit : b.CurrentEntities) {
        const auto first = a.GetConfig(unit), second = b.GetConfig(unit);
        EXPECT_EQ(first->ScanDistance(), second->ScanDistance()) << first->GetName();
        EXPECT_EQ(first->AdditionalAbilitiesPower, second->AdditionalAbilitiesPower) << first->GetName();
    }
}

TEST(StateHashTest, EqualInputGivesEqualBattles) {
    const Characters characters;
    Campaign live;
    const std::vector<uint64_t> hashes = Play(live);
    const StatisticsData& statistics = live.game.CurrentFrame->statistics;
    ASSERT_GT(statistics.killedMobsCount, 2);
    ASSERT_GT(statistics.spellCastCount, 2);

    Campaign replayed(live.playback->GetReplay());
    for (int32_t i = 0; i < steps; i++) {
        replayed.game.Simulate();
        ASSERT_EQ(StateHash(replayed.game), hashes[static_cast<size_t>(i)]) << "replayed, step " << i;
    }
}

TEST(StateHashTest, ARestoredBattleGoesOnAsIfNothingHadHappened) {
    const Characters characters;
    Campaign live;
    const std::vector<uint64_t> hashes = Play(live);

    constexpr int32_t period = 19;
    Campaign source;
    for (int32_t i = 0; i < steps; i++) {
        if (i % period == 0) {
            Campaign restored;
            const std::vector<uint8_t> snapshot = source.Snapshot();
            restored.Restore(snapshot);
            ASSERT_EQ(restored.Snapshot(), snapshot) << "before step " << i;
            ASSERT_EQ(StateHash(restored.game), StateHash(source.game)) << "restored before step " << i;
            ExpectSameHiddenValues(*restored.game.CurrentFrame, *source.game.CurrentFrame);
            for (int32_t j = i; j < std::min(i + 2 * period, steps); j++) {
                restored.SendInput();
                restored.game.Simulate();
                ASSERT_EQ(StateHash(restored.game), hashes[static_cast<size_t>(j)])
                    << "restored before step " << i << ", at step " << j;
            }
        }
        source.SendInput();
        source.game.Simulate();
    }
}

}  // namespace
}  // namespace battle
