#include <Paths.h>
#include <gtest/gtest.h>

#include "base/text/EnumNames.h"
#include "battle/Characters.h"
#include "battle/ai/bosses/Boss.h"

namespace battle {
namespace {

using enum Parameter;

TEST(BossPaceTest, EveryBossHasItsOwn) {
    const TestBattle::Values waves = {{appear_time, Value(7)},
                                      {splash_distance, Value(FP(4))},
                                      {splash_delay_0, Value(3)},
                                      {splash_delay_1, Value(6)},
                                      {splash_delay_2, Value(9)}};
    const std::pair<Parameter, DataBase> blow{damage, Value(FP(30))};
    const struct {
        AiType aiType;
        TestBattle::Values values;
        FP target;  // distance ahead of the boss
        std::vector<int32_t> hits;
        float amount;
    } cases[] = {
        // A blow or a splash, then a pause.
        {AiType::OgreBoss1, {{spell_duration, Value(20)}}, 1, {6, 47}, 32},
        {AiType::OgreBoss1,
         {{spell_duration, Value(20)}, {splash_distance, Value(FP(8))}},
         7,
         {7, 39, 71},
         32},
        // Two blows, then a pause. The swamp monster splashes while its shield reloads.
        {AiType::SwampMonster, {}, 1, {6, 17, 60}, 32},
        {AiType::SwampMonster,
         {{splash_distance, Value(FP(8))}, {spell_duration, Value(30)}, {punch_count, Value(1)}},
         7,
         {40},
         20},
        // The yeti sends three waves, the last one twice as far, and then strikes.
        {AiType::Yeti, waves, 3, {13, 16, 19}, 20},
        {AiType::Yeti, waves, 7, {19}, 20},
        {AiType::Yeti, {blow}, 1, {20, 32, 44, 56, 68, 80}, 30},
        // The ravager plays its summoning animation first, although it has nobody to summon.
        {AiType::Ravager, {blow, {ability2_reload, Value(90)}}, 1, {11, 23, 35, 47, 59, 71}, 30},
    };
    for (const auto& [aiType, values, target, hits, amount] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -target});
        battle.AddMob({0, 0}, Boss(aiType, values));
        battle.Step(80);
        std::vector<int32_t> steps;
        for (const Arena::Hit& hit : battle.HitsOn(hero)) {
            steps.push_back(hit.step);
            EXPECT_NEAR(hit.amount.AsFloat(), amount, 0.01);
        }
        EXPECT_EQ(steps, hits) << base::EnumName(aiType) << " at " << target.ToString();
    }
}

// The characters' table gives spell_duration in milliseconds, a unit's own parameters give it in steps.
TEST(BossPaceTest, OgresRestAsLongWhereverItIsWritten) {
    const auto fight = [](AiType aiType, FP target, TestBattle::Values values) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -target});
        values.insert(values.end(), {{splash_distance, Value(FP(8))},
                                     {spell_distance, Value(FP(12))},
                                     {spell_delay, Value(8)},
                                     {spell_range, Value(FP(10))},
                                     {spawn_entity, Value("ClubSpell")}});
        battle.AddMob({0, 0}, Boss(aiType, values));
        battle.Step(150);
        return battle.HitsOn(hero);
    };
    const std::string table = R"({"CharacterSettings":[{"key":"Unit","array":[
        {"key":"spell_duration","value":[{"value":"640"}]}]}],)";
    const std::string document = base::ReadFile(paths::Assets("/Characters.json"));
    const std::string others = document.substr(document.find("\"LocalCharacterSettings\""));
    const Characters characters(table + others);
    for (const auto& [aiType, target] :
         {std::pair(AiType::OgreBoss1, 1), {AiType::OgreBoss1, 7}, {AiType::OgreBoss3, 7}}) {
        const Arena::Hits hits = fight(aiType, target, {{spell_duration, Value(20)}});
        EXPECT_GT(hits.size(), 1u);
        EXPECT_EQ(fight(aiType, target, {}), hits) << base::EnumName(aiType) << " at " << target;
    }
}

}  // namespace
}  // namespace battle
