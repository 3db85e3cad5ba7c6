/*
 * Plays the same battle in two ways and compares a hash of its state after each step, so that a
 * deviation is reported at the step where it first shows. The second way is a replay, a battle
 * with other ids, or one restored from a snapshot. Step drives live battles by sending the input
 * and then simulating, while a replay takes its input from the record and is only simulated.
 */
#include "battle/stepping/StateHash.h"

#include "battle/Campaign.h"
#include "battle/Characters.h"
#include "battle/Forms.h"

namespace battle {
namespace {

uint64_t Step(Campaign& battle) {
    battle.SendInput();
    battle.game.Simulate();
    return StateHash(battle.game);
}

// Plays a battle live and returns the hash after every step.
std::vector<uint64_t> Play(Campaign& battle, int32_t steps) {
    // Entry i is the state after step i, counted from 0.
    std::vector<uint64_t> hashes;
    while (steps-- > 0) hashes.push_back(Step(battle));
    return hashes;
}

// Compares values of the configurations that snapshots don't contain, although behaviours use them.
void ExpectSameHiddenValues(GameFrame& a, GameFrame& b) {
    // Looks up the units of one battle in the other, so both must hold the same entities. The
    // caller has compared their snapshots before.
    for (const EntityRef& unit : b.CurrentEntities) {
        const auto first = a.GetConfig(unit), second = b.GetConfig(unit);
        EXPECT_EQ(first->ScanDistance(), second->ScanDistance()) << first->GetName();
        EXPECT_EQ(first->AdditionalAbilitiesPower, second->AdditionalAbilitiesPower) << first->GetName();
    }
}

// Restores a battle every "period" steps, and checks that it goes on like the original.
void CheckRestoring(const Campaign::Setup& setup, int32_t steps, int32_t period) {
    Campaign live(setup);
    const std::vector<uint64_t> hashes = Play(live, steps);
    // A second run of the same battle, since the first is already at its end. It stands before
    // step i when its snapshot is taken.
    Campaign source(setup);
    for (int32_t i = 0; i < steps; i++) {
        if (i % period == 0) {
            Campaign restored(setup);
            const std::vector<uint8_t> snapshot = Stored(source.game);
            Restore(restored.game, snapshot);
            ASSERT_EQ(Stored(restored.game), snapshot) << "restored before step " << i;
            ExpectSameHiddenValues(*restored.game.CurrentFrame, *source.game.CurrentFrame);
            // Each restored battle is followed for two periods, or to the end if that is nearer.
            // With 1100 steps and a period of 19, the last one starts at 1083 and runs 17 steps.
            for (int32_t j = i; j < std::min(i + 2 * period, steps); j++) {
                ASSERT_EQ(Step(restored), hashes[static_cast<size_t>(j)])
                    << "restored before step " << i << ", at step " << j;
            }
        }
        Step(source);
    }
}

TEST(StateHashTest, AReplayIsTheSameBattle) {
    const Characters characters;
    Campaign live;
    const std::vector<uint64_t> hashes = Play(live, 1100);
    const StatisticsData& statistics = live.game.CurrentFrame->statistics;
    // Together with the counts below this ensures that the replay covers a whole battle with kills
    // and spells, not an idle one.
    EXPECT_TRUE(live.game.IsComplete());
    EXPECT_GT(statistics.killedMobsCount, 5);
    EXPECT_GT(statistics.spellCastCount, 5);

    Campaign replayed({.replay = live.GetReplay()});
    for (size_t i = 0; i < hashes.size(); i++) {
        replayed.game.Simulate();
        ASSERT_EQ(StateHash(replayed.game), hashes[i]) << "step " << i;
    }
}

TEST(StateHashTest, CountsWhatTheNextStepsDependOnAndNoIds) {
    const Characters characters;
    Campaign battle, other({.ids = "other "});
    EXPECT_EQ(Play(other, 700), Play(battle, 700));
    EXPECT_GT(battle.game.CurrentFrame->statistics.killedMobsCount, 0);

    Campaign fresh;
    QuestGame& game = fresh.game;
    const uint64_t before = StateHash(game);
    game.PauseServices = true;
    EXPECT_NE(StateHash(game), before);
    // Set back, so that the next difference comes from the squad's position alone.
    game.PauseServices = false;
    game.CurrentFrame->SetSquadPosition({0, 0, 5});
    EXPECT_NE(StateHash(game), before) << "nobody carries gold yet";
}

TEST(StateHashTest, ARestoredBattleGoesOnAsIfNothingHadHappened) {
    const Characters characters;
    CheckRestoring({}, 1100, 19);
}

TEST(StateHashTest, EveryKindOfUnitStoresWhatItRemembers) {
    const Characters characters;
    std::vector<std::string_view> heroes = CharacterNames(true), enemies = CharacterNames(false);
    ASSERT_GT(heroes.size(), 30u);
    ASSERT_GT(enemies.size(), 80u);

    const auto take = [](std::vector<std::string_view>& names, size_t count) {
        // Takes names from the end, fewer if not enough are left: of 10 names, 4 are taken and 6
        // remain. They are copied before they are erased.
        const auto first = names.end() - static_cast<ptrdiff_t>(std::min(count, names.size()));
        std::vector<std::string_view> taken(first, names.end());
        names.erase(first, names.end());
        return taken;
    };
    while (!enemies.empty()) {
        Campaign::Setup setup;
        // Once the heroes have all had their turn, the setup keeps its default squad for the
        // remaining enemies.
        if (!heroes.empty()) setup.heroes = take(heroes, 4);
        setup.enemies = take(enemies, 8);
        SCOPED_TRACE(testing::PrintToString(setup.heroes) + " against " +
                     testing::PrintToString(setup.enemies));
        CheckRestoring(setup, 400, 45);
    }
}

}  // namespace
}  // namespace battle
