#include <gtest/gtest.h>

#include "battle/ai/bosses/Boss.h"

namespace battle {
namespace {

using enum Parameter;

TEST(LavaGolemTest, SplashesOnceTheSquadIsFarAndOnlyThenStrikes) {
    const FP blow = FP(100) * RealSeconds(10);
    const struct {
        FP squad;
        Arena::Hits hits;
    } cases[] = {
        // The squad is far away: the golem strikes while its splash reloads, and steps back after each blow.
        {-9, {{7, 20}, {17, blow}, {57, blow}}},
        // The golem first runs away from the squad, although an enemy is in its reach.
        {-1, {{25, 20}}},
    };
    for (const auto& [squad, hits] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -1});
        const EntityRef golem =
            battle.AddMob({0, 0}, Boss(AiType::LavaGolemBoss, {{follow_distance, Value(FP(4))},
                                                               {attack_splash_timeout, Value(60)},
                                                               {attack_timeout, Value(15)}}));
        battle.frame.SetSquadPosition({0, 0, squad});
        battle.Step(60);
        EXPECT_EQ(battle.HitsOn(hero), hits);
        EXPECT_GT(battle.Unit(golem).GetPosition().Y, 1);
        EXPECT_LT(battle.Unit(golem).GetForward().Y, FP(-0.9))
            << "the golem never turns its back to the squad";
    }
}

}  // namespace
}  // namespace battle
