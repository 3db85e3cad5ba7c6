/*
 * Checks three abilities of one boss in separate battles: a blow to everybody when its health
 * falls to a bound, an answer to repeated spells of fire, and the summoning of groups. Each test
 * gives the parameters of the ability it is about. Damage is sent straight to the DamageSystem
 * between steps, so a test can choose its amount and type without a real attack.
 */
#include <gtest/gtest.h>

#include "battle/ai/bosses/Boss.h"
#include "battle/levels/QuestInfo.h"

namespace battle {
namespace {

using enum Parameter;

struct Lair : Arena {
    void Hurt(const EntityRef& source, const EntityRef& target, FP amount, DamageType type) {
        frame.GetSystem<DamageSystem>()->SendDamage(source, target, amount, type);
    }
};

TEST(RavagerTest, HitsEverybodyOnceForEachBoundOfItsHealth) {
    // The bounds are percentages, and the numbers fit a full health of 1000: a loss of 299 leaves
    // 70.1% and does nothing, 300 leaves 70% and counts. 700 leaves 30% and reaches both bounds at
    // once, which gives two blows in turn and not a double one.
    const struct {
        FP lost;
        Arena::Hits hits;
    } cases[] = {{299, {}}, {300, {{10, 50}}}, {700, {{10, 50}, {19, 50}}}};
    for (const auto& [lost, hits] : cases) {
        Lair battle;
        const EntityRef far = battle.AddTarget({0, -40});
        battle.AddTarget({0, -8});
        const EntityRef ravager =
            battle.AddMob({0, 0}, Boss(AiType::Ravager, {{ability1_hp_bound_1, Value(70)},
                                                         {ability1_hp_bound_2, Value(30)},
                                                         {ability1_delay, Value(4)},
                                                         {ability1_time, Value(8)},
                                                         {ability1_damage, Value(FP(50))},
                                                         {ability2_reload, Value(200)}}));
        battle.Hurt(far, ravager, lost, DamageType::Normal);
        battle.Step(60);
        EXPECT_EQ(battle.HitsOn(far), hits) << lost.ToString();
    }
}

TEST(RavagerTest, AnswersTheThirdHitByASpellOfFire) {
    // The 90 of ability3_damage is split into three blows of 30. The spells are sent after step
    // 10, and with an ability3_delay of 12 the first blow lands at step 23.
    const Arena::Hits blows = {{23, 30}, {31, 30}, {39, 30}};
    const struct {
        const char* element;
        DamageType type;
        int32_t times;
        Arena::Hits hits;
    } cases[] = {
        {"Fire", DamageType::Special, 3, blows},
        {"Fire", DamageType::Special, 2, {}},
        {"Fire", DamageType::Normal, 3, {}},
        {"Frost", DamageType::Special, 3, {}},
    };
    for (const auto& [element, type, times, hits] : cases) {
        Lair battle;
        const EntityRef mage =
            battle.AddTarget({0, -8}, AgentType::Player, {{damage_element, Value(element)}});
        // It is within the ability3_attack_distance of 9, but almost at a right angle to the
        // direction of the mage, so the attack angle leaves it out.
        const EntityRef aside = battle.AddTarget({8, FP(-0.5)});
        const EntityRef ravager =
            battle.AddMob({0, 0}, Boss(AiType::Ravager, {{ability2_reload, Value(300)},
                                                         {ability3_delay, Value(12)},
                                                         {ability3_time, Value(60)},
                                                         {ability3_damage, Value(FP(90))},
                                                         {ability3_attack_distance, Value(FP(9))},
                                                         {ability3_attack_angle, Value(FP(90))}}));
        battle.Step(10);
        for (int32_t i = 0; i < times; i++) battle.Hurt(mage, ravager, 1, type);
        battle.Step(140);
        EXPECT_EQ(battle.HitsOn(mage), hits) << times << " times " << element;
        EXPECT_TRUE(battle.HitsOn(aside).empty());
    }
}

TEST(RavagerTest, SummonsItsGroupsInTurnWhenNobodyIsLeft) {
    Lair battle;
    for (const char* id : {"A", "B"}) {
        auto member = std::make_shared<EntityConfig>("Crud1", 0, id);
        member->position = {0, 5};
        member->SetCustomValue(ai_type, int32_t(AiType::Nothing));
        battle.game.QuestInfo->entitiesInGroups.Add(member);
        battle.game.QuestInfo->groups.push_back({id, {id}});
    }
    const EntityRef hero = battle.AddTarget({0, -8});
    battle.AddMob({0, 0}, Boss(AiType::Ravager, {{ability2_reload, Value(20)},
                                                 {spawn_group, Value("A;B")},
                                                 {spawn_animation_delay, Value(5)},
                                                 {spawn_animation_time, Value(12)}}));
    const auto& units = battle.frame.CurrentEntities;
    std::vector<std::string> arrivals;
    for (int32_t i = 0; i < 3; i++) {
        battle.Step(60);
        ASSERT_EQ(units.Count(), 3) << "one group at a time";
        // The hero and the ravager hold the first two places, so the unit at index 2 is the one
        // just summoned.
        arrivals.push_back(battle.frame.GetConfig(units[2])->GetGuid());
        // The next group comes only when the last companion is dead, so without this kill the next
        // round would bring nobody. After B the turn goes back to A.
        battle.Hurt(hero, units[2], 1000, DamageType::Normal);
    }
    EXPECT_EQ(arrivals, (std::vector<std::string>{"A", "B", "A"}));
}

}  // namespace
}  // namespace battle
