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
#include "battle/stepping/Subscriptions.h"

namespace battle {
namespace {

// Records what the units are doing.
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

// Restores the battle from every step, because some state lasts only a few steps.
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

// The lasting effects that a unit's view shows.
class Eyes {
public:
    Eyes(Arena& battle, const EntityRef& unit) {
        GameMediator& bus = battle.frame.GetManagedData(unit)->Mediator;
        subscriptions.Add<&Eyes::OnSpell>(bus, this);
        subscriptions.Add<&Eyes::OnFire>(bus, this);
        subscriptions.Add<&Eyes::OnRay>(bus, this);
        subscriptions.Add<&Eyes::OnFlames>(bus, this);
        subscriptions.Add<&Eyes::OnBar>(bus, this);
        subscriptions.Add<&Eyes::OnHalt>(bus, this);
        subscriptions.Add<&Eyes::OnImpulse>(bus, this);
        subscriptions.Add<&Eyes::OnMusic>(bus, this);
    }
    std::set<std::string> seen;

private:
    void OnSpell(const SpecialEffectEvent& event) { Note("spell", event.show); }
    void OnFire(const RavagerAbility1Event& event) { Note("fire", event.show); }
    void OnRay(const SnowShamanAttackEvent&) { Note("ray", true); }
    void OnFlames(const PlayFXLoopedEvent& event) { Note("flames", event.enable); }
    void OnBar(const ShowSwampMonsterBarEvent&) { Note("bar", true); }
    void OnHalt(const EnableAnimatorEvent& event) { Note("halted", !event.enable); }
    void OnImpulse(const ApplyImpulseEvent& event) {
        if (event.impulse == AnimImpulse::Stun) Note("stunned", event.flag);
    }
    void OnMusic(const AppearMusicEvent&) { Note("music", true); }
    void Note(const char* what, bool lasts) { lasts ? void(seen.insert(what)) : void(seen.erase(what)); }

    Subscriptions subscriptions;
};

EntityRef AddCaster(Arena& battle, const char* kind) {
    const EntityRef hero =
        battle.AddUnit(kind, AgentType::Player, {0, 0},
                       {{Parameter::spell_duration, Value(60)}, {Parameter::spell_scan_frames, Value(60)}});
    battle.Unit(hero).SpellCasted = true;
    return hero;
}

template <class Create, class... Arguments>
EntityRef AddVictim(Arena& battle, const Create& create, Arguments... arguments) {
    const EntityRef unit =
        battle.AddTarget({0, 0}, AgentType::Player,
                         {{Parameter::punch_count, Value(9)}, {Parameter::spell_duration, Value(60)}});
    battle.frame.GetSystem<DamageEffectsSystem>()->AddEffect(
        unit, EffectsExtension::RefOf(create(battle.frame, unit, arguments...)));
    return unit;
}

TEST(SnapshotTest, WhatLastsIsSeenInARestoredBattle) {
    using enum Parameter;
    const struct {
        const char* what;
        EntityRef (*place)(Arena& battle);
    } cases[] = {
        {"spell", [](Arena& battle) { return AddCaster(battle, "Knight"); }},
        {"spell", [](Arena& battle) { return AddCaster(battle, "Rogue"); }},
        {"spell", [](Arena& battle) { return AddCaster(battle, "Arbalester"); }},
        {"spell",
         [](Arena& battle) {
             return battle.AddMob({0, 0}, Fighter(AiType::SwampSwordMan, {{attack_distance, Value(FP(9))},
                                                                          {vortex_period, Value(16)},
                                                                          {move_speed, Value(FP(2))}}));
         }},
        {"fire",
         [](Arena& battle) {
             return battle.AddMob({0, 0}, Boss(AiType::Ravager, {{ability1_hp_bound_1, Value(100)},
                                                                 {ability1_time, Value(60)},
                                                                 {ability2_reload, Value(200)}}));
         }},
        {"music",
         [](Arena& battle) {
             return battle.AddMob({0, 0}, Boss(AiType::OgreBoss1, {{attack_range, Value(FP(9))}}));
         }},
        {"ray",
         [](Arena& battle) {
             return battle.AddMob({0, -4}, Fighter(AiType::SnowShaman, {{freeze_time, Value(60)}}));
         }},
        {"stunned", [](Arena& battle) { return AddVictim(battle, EffectsExtension::CreateStunEffect, 60); }},
        {"halted",
         [](Arena& battle) { return AddVictim(battle, EffectsExtension::CreateFreezingEffect, 60); }},
        {"flames",
         [](Arena& battle) {
             return AddVictim(battle, EffectsExtension::CreateBurningDamageEffect, 1, 9, 60);
         }},
        {"bar",
         [](Arena& battle) { return AddVictim(battle, EffectsExtension::CreateSwampMonsterShieldEffect); }},
    };
    const Characters characters;
    for (const auto& [what, place] : cases) {
        SCOPED_TRACE(what);
        Arena battle(std::make_shared<MobGenerateSystem>());
        battle.AddTarget({0, -5});
        const EntityRef unit = place(battle);
        battle.Step(20);
        Arena restored(std::make_shared<MobGenerateSystem>());
        restored.Restore(battle.Save());
        restored.game.Restored = true;
        Eyes eyes(restored, unit);
        restored.game.RestoreVisual();
        EXPECT_EQ(eyes.seen, std::set<std::string>{what});
    }
}

// The survival mode stops mobs with a StopHeroBehaviourTree, which they must keep when they are restored.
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
