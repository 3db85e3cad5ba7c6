#include <gtest/gtest.h>

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "battle/Characters.h"
#include "battle/ai/actions/MobActionBehaviourReactive.h"
#include "battle/ai/bosses/Boss.h"
#include "battle/ai/heroes/StopHeroBehaviourTree.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/modes/MobGenerateSystem.h"

namespace battle {
namespace {

// What units do at the moment.
void Note(Arena& battle, std::set<std::string, std::less<>>& seen) {
    GameFrame& frame = battle.frame;
    for (const EntityRef& unit : frame.CurrentEntities) {
        const auto action = frame.GetActionMachine(unit)->GetCurrentAction();
        if (action) seen.emplace(action->Name());
        const bool frog = frame.GetConfig(unit)->GetName() == "FrogWarrior";
        if (frog && battle.Unit(unit).MoveComponent.IsMoving) seen.insert("jump");
    }
    if (frame.Entities.HomingProjectile.Iterator().NextActive()) seen.insert("shot");
}

TEST(SnapshotTest, ABattleGoesOnFromAnyStepAsIfItHadNeverStopped) {
    const Characters characters;
    Arena battle;
    const EntityRef knight = battle.AddUnit("Knight", AgentType::Player, {0, 0});
    battle.AddUnit("GoldRunner", AgentType::GoldHero, {0, -2});
    FP place = -4;
    for (const char* mob : {"Goblin1", "Wyvern", "GoblinArcher", "Brakka1", "Ogre1", "Golem1", "FrogWarrior",
                            "FrogWarrior", "Dummy"}) {
        auto config = std::make_shared<EntityConfig>(mob, 3, mob);
        config->position = {place, 12};
        config->rotation = {-1, 0};
        battle.AddUnit(config, AgentType::Enemy);
        place += 1;
    }
    auto& effects = *battle.frame.GetSystem<DamageEffectsSystem>();
    const FastList<EntityRef> units = battle.frame.CurrentEntities;
    std::set<std::string, std::less<>> seen;
    for (int32_t step = 0; step < 240; step += 8) {
        using namespace EffectsExtension;
        if (step == 24) {
            effects.AddEffect(units[2], CreateFreezingEffect(battle.frame, units[2], 40));
            effects.AddEffect(units[3], CreateStunEffect(battle.frame, units[3], 30));
            effects.AddEffect(
                units[6], CreateKnockBackEffect(battle.frame, knight, units[6], FPVector3::Forward, 25, 4));
        }
        if (step == 80) battle.Unit(knight).SpellCasted = true;
        battle.Step(3);
        Note(battle, seen);

        const auto stored = battle.Save();
        Arena restored;
        restored.Restore(stored);
        ASSERT_EQ(restored.Save(), stored) << step;
        battle.Step(5);
        restored.Step(5);
        ASSERT_EQ(restored.Save(), battle.Save()) << step;
    }
    for (const char* sight : {"Main", "Freezing", "Stun", "Knockback", "jump", "shot"})
        EXPECT_TRUE(seen.contains(sight)) << sight;
}

// Some things are remembered for a few steps only.
TEST(SnapshotTest, ABattleGoesOnFromEachStep) {
    using enum Parameter;
    const struct {
        const char* name;
        TestBattle::Values mob;
        void (*begin)(Arena& battle, const EntityRef& mob, const EntityRef& hero);
    } cases[] = {
        {"a mob thaws while it is stunned",
         {{move_speed, Value(FP(2))}, {health_amount, Value(FP(9))}},
         [](Arena& battle, const EntityRef& mob, const EntityRef&) {
             const auto effects = battle.frame.GetSystem<DamageEffectsSystem>();
             effects->AddEffect(mob, EffectsExtension::CreateFreezingEffect(battle.frame, mob, 5));
             battle.Step();
             effects->AddEffect(mob, EffectsExtension::CreateStunEffect(battle.frame, mob, 15));
         }},
        {"a ravager strikes three times",
         Boss(AiType::Ravager, {{ability2_reload, Value(300)},
                                {ability3_delay, Value(4)},
                                {ability3_time, Value(22)},
                                {ability3_damage, Value(FP(90))},
                                {ability3_attack_distance, Value(FP(9))},
                                {ability3_attack_angle, Value(FP(90))}}),
         [](Arena& battle, const EntityRef& mob, const EntityRef& hero) {
             for (int32_t i = 0; i < 3; i++)
                 battle.frame.GetSystem<DamageSystem>()->SendDamage(hero, mob, 1, DamageType::Special);
         }},
    };
    for (const auto& [name, values, begin] : cases) {
        SCOPED_TRACE(name);
        Arena battle(std::make_shared<MobGenerateSystem>());
        const EntityRef hero =
            battle.AddTarget({0, -6}, AgentType::Player, {{damage_element, Value("Fire")}});
        const EntityRef mob = battle.AddMob({0, 0}, values);
        battle.Step(10);
        begin(battle, mob, hero);
        std::vector<std::unique_ptr<Arena>> restored;
        for (int32_t step = 0; step < 40; step++) {
            battle.Step();
            for (const auto& other : restored) other->Step();
            const auto stored = battle.Save();
            for (size_t i = 0; i < restored.size(); i++)
                ASSERT_EQ(restored[i]->Save(), stored) << "restored after step " << i << ", at " << step;
            restored.push_back(std::make_unique<Arena>(std::make_shared<MobGenerateSystem>()));
            restored.back()->Restore(stored);
        }
    }
}

// The survival mode stops mobs like this. Their own behaviour must not come back with the snapshot.
TEST(SnapshotTest, AStoppedUnitStaysStopped) {
    Arena battle;
    const EntityRef mob = battle.AddMob(
        {0, 30}, {{Parameter::move_speed, Value(FP(2))}, {Parameter::health_amount, Value(FP(9))}});
    auto& behaviour = *battle.frame.GetSystem<BehaviourSystem>();
    battle.Step(3);
    behaviour.PushAction(mob, battle.frame.MakeAction<MobActionBehaviourReactive>(
                                  mob, AI::StopHeroBehaviourTree(battle.frame, mob), 10));
    battle.Step(3);
    Arena restored;
    const auto stored = battle.Save();
    restored.Restore(stored);
    restored.Unit(mob).MoveComponent.SetTargetDestination({0, 0, 0});
    restored.Step();
    EXPECT_FALSE(restored.Unit(mob).MoveComponent.IsMoving);
    EXPECT_EQ(restored.Action(mob).GetPriority(), 10);

    restored.frame.GetSystem<BehaviourSystem>()->ResetToDefaultAction(mob);
    restored.Step();
    EXPECT_EQ(restored.Action(mob).GetPriority(), 0);
}

}  // namespace
}  // namespace battle
