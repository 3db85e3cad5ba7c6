#include <gtest/gtest.h>

#include "battle/ai/Fighter.h"

namespace battle {
namespace {

TEST(SwampSpiderTest, LobsItsWebBehindTheTargetAndRetreats) {
    const std::pair<Parameter, DataBase> retreat{Parameter::retreat_time, Value(8)};
    const std::pair<Parameter, DataBase> radius{Parameter::damage_radius, Value(FP(3.5))};
    const struct {
        TestBattle::Values values;
        FP target;  // distance ahead of the spider
        std::vector<int32_t> hits;
    } cases[] = {
        {{retreat, radius}, 12, {12, 56}},
        // An attack that ends before attack_delay shows no web, but hurts, and the first shot is repeated.
        {{retreat, radius, {Parameter::attack_delay, Value(20)}}, 12, {12, 56, 68}},
        {{retreat, {Parameter::damage_radius, Value(FP(2.5))}}, 12, {}},
        // The spider shoots neither while the squad is near nor beyond its range.
        {{retreat, radius}, 9, {}},
        {{retreat, radius}, 19, {}},
    };
    for (const auto& [values, target, hits] : cases)
        EXPECT_EQ(HitSteps(AiType::SwampSpider, values, target), hits) << target.ToString();
}

struct Web {
    std::vector<SwampSpiderShootEvent> shots;
    void OnShoot(const SwampSpiderShootEvent& event) { shots.push_back(event); }
};

TEST(SwampSpiderTest, TheWebIsShownFromTheSpider) {
    Arena battle;
    battle.AddTarget({0, -12});
    battle.frame.SetSquadPosition({0, 0, -12});
    const EntityRef spider = battle.AddMob({0, 0}, Fighter(AiType::SwampSpider, {}));
    Web web;
    battle.frame.Subscribe<&Web::OnShoot>(spider, &web);
    battle.Step(12);
    ASSERT_EQ(web.shots.size(), 1u);
    EXPECT_NEAR(web.shots[0].distance, 9, 0.001);
    EXPECT_NEAR(web.shots[0].direction.Y.AsFloat(), 1, 0.001);
}

}  // namespace
}  // namespace battle
