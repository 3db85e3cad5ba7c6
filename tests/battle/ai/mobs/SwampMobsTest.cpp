#include <gtest/gtest.h>

#include "base/text/EnumNames.h"
#include "battle/Characters.h"
#include "battle/ai/Fighter.h"
#include "battle/combat/effects/SlowSpeedEffect.h"

namespace battle {
namespace {

// Mobs of the swamp and of the lava fields, as they differ from one another.
TestBattle::Values SwampMob(AiType aiType) {
    return Fighter(aiType, {{Parameter::scan_distance, Value(FP(12))},
                            {Parameter::attack_distance, Value(FP(12))},
                            {Parameter::scan_angle, Value(FP(20))},
                            {Parameter::attack_range, Value(FP(12))},
                            {Parameter::attack_fly_range, Value(FP(12))},
                            {Parameter::reload_time, Value(20)},
                            {Parameter::wait_time, Value(20)},
                            {Parameter::vortex_period, Value(16)},
                            {Parameter::damage, Value(FP(7))},
                            {Parameter::move_speed, Value(FP(2))},
                            {Parameter::jump_distance, Value(FP(4))},
                            {Parameter::jump_time, Value(10)},
                            {Parameter::knockback_distance, Value(FP(4))},
                            {Parameter::knockback_time, Value(9)},
                            {Parameter::spell_start_shift, Value(FP(1))},
                            {Parameter::spawn_entity, Value("SpearSpell")}});
}

TEST(SwampMobsTest, EveryMobStrikesAtItsOwnPace) {
    const struct {
        AiType aiType;
        FP target;  // this far ahead
        std::vector<int32_t> hits;
        float amount;
    } cases[] = {
        {AiType::Succubus, 8, {}, 32},       {AiType::Succubus, 13, {}, 32},
        {AiType::SwampBeetle, 8, {}, 32},    {AiType::SwampSwordMan, 8, {}, 7},
        {AiType::SwampSpearMan0, 8, {}, 32}, {AiType::SwampSpearMan1, 8, {}, 32},
        {AiType::DarkKnight, 8, {}, 32},     {AiType::FrogMask, 12, {}, 32},
        {AiType::FrogMask, 9, {}, 32},       {AiType::FrogShaman, 8, {}, 7},
    };
    const Characters characters;
    for (const auto& [aiType, target, hits, amount] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -target});
        battle.frame.SetSquadPosition({0, 0, -target});
        battle.AddMob({0, 0}, SwampMob(aiType));
        battle.Step(100);
        std::vector<int32_t> steps;
        for (const Arena::Hit& hit : battle.HitsOn(hero)) {
            steps.push_back(hit.step);
            EXPECT_NEAR(hit.amount.AsFloat(), amount, 0.01);
        }
        EXPECT_EQ(steps, hits) << base::EnumName(aiType) << " at " << target.ToString();
    }
}

}  // namespace
}  // namespace battle
