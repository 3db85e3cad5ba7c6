#include <gtest/gtest.h>

#include "battle/ai/Fighter.h"

namespace battle {
namespace {

TEST(GoblinsTest, AShamanHitsWhoeverStandsAroundTheBlast) {
    Arena battle;
    const EntityRef hero = battle.AddTarget({0, -9});
    const EntityRef friendBefore = battle.AddTarget({1, -10});
    const EntityRef away = battle.AddTarget({0, -14});
    battle.AddMob({0, 0}, Fighter(AiType::GoblinShaman, {{Parameter::reload_time, Value(200)}}));
    battle.Step(100);
    EXPECT_EQ(battle.HitsOn(hero).size(), 1u);
    EXPECT_EQ(battle.HitsOn(away).size(), 0u);
    EXPECT_LE(battle.HitsOn(friendBefore).size(), 1u);
}

}  // namespace
}  // namespace battle
