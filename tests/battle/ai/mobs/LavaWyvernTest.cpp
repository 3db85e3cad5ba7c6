/*
 * Checks that a wyvern keeps to the pace of its range attack: its hits on a target 10 ahead come
 * 50 steps apart, which is the distance_attack_rate of 20 plus the reload_time of 30.
 */
#include <gtest/gtest.h>

#include "battle/ai/Fighter.h"

namespace battle {
namespace {

TEST(LavaWyvernTest, ShootsOnItsWayAtTheTimeOfItsRangeAttack) {
    Arena battle;
    const EntityRef hero = battle.AddTarget({0, -10});
    battle.AddMob({0, 0}, Fighter(AiType::LavaWyvern, {{Parameter::distance_attack_delay, Value(7)},
                                                       {Parameter::distance_attack_rate, Value(20)},
                                                       {Parameter::reload_time, Value(30)}}));
    battle.Step(80);
    const FP shot = FP(100) * RealSeconds(10);
    EXPECT_EQ(battle.HitsOn(hero), (Arena::Hits{{22, shot}, {72, shot}}));
}

}  // namespace
}  // namespace battle
