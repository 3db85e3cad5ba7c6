/*
 * Tests that a battle restored from a snapshot continues exactly like the one that was saved. Two
 * tests step the original and its copies side by side and compare their stored bytes, which shows
 * state that a snapshot lacks as soon as it changes the outcome. Another compares what is switched
 * on in a unit's view, which the bytes don't tell, by listening to the events that RestoreVisual()
 * sends. The last checks that a pushed action survives together with the default action beneath
 * it.
 */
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
#include "battle/stepping/Subscriptions.h"

namespace battle {
namespace {

// Records what the units are doing.
void Note(Arena& battle, std::set<std::string, std::less<>>& seen) {
    GameFrame& frame = battle.frame;
    for (const EntityRef& unit : frame.CurrentEntities) {
        const auto action = frame.GetActionMachine(unit)->GetCurrentAction();
        // A unit can be without an action, so the pointer is checked first.
        if (action) seen.emplace(action->Name());
        // Jumps are told by the movement of a FrogWarrior and not by the name of an action.
        const bool frog = frame.GetConfig(unit)->GetName() == "FrogWarrior";
        if (frog && battle.Unit(unit).MoveComponent.IsMoving) seen.insert("jump");
    }
    if (frame.Entities.HomingProjectile.Iterator().NextActive()) seen.insert("shot");
}

TEST(SnapshotTest, ABattleGoesOnFromAnyStepAsIfItHadNeverStopped) {
    // The database must be loaded before the units are added and stay loaded while they fight.
    const Characters characters;
    Arena battle;
    const EntityRef knight = battle.AddUnit("Knight", AgentType::Player, {0, 0});
    battle.AddUnit("GoldRunner", AgentType::GoldHero, {0, -2});
    // The nine mobs stand side by side, from -4 to 4.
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
    // The list is copied before the first step, so that an index still means the same unit after
    // others have died. The knight and the runner come first, so 2 is Goblin1, 3 is Wyvern and 6
    // is Ogre1.
    const FastList<EntityRef> units = battle.frame.CurrentEntities;
    std::set<std::string, std::less<>> seen;
    // Each round saves after 3 steps and then runs 5 more, so the snapshots are from the steps 3,
    // 11, 19 and so on.
    for (int32_t step = 0; step < 240; step += 8) {
        using namespace EffectsExtension;
        // The effects start right after a round, so the snapshot of step 27 is the first that
        // contains them.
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
        // Saving at once shows whether reading and writing agree. The comparison after five more
        // steps shows whether something that affects the battle is absent from the snapshot.
        ASSERT_EQ(restored.Save(), stored) << step;
        battle.Step(5);
        restored.Step(5);
        ASSERT_EQ(restored.Save(), battle.Save()) << step;
    }
    // Without these checks the test could pass although the battle never got into the states that
    // are hard to restore.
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
             // The freezing gets 5 steps and the stun, which starts a step later, gets 15, so the
             // freezing ends first.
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
             // A ravager has to be hurt before it casts, so the hero's hits set off the ability.
             for (int32_t i = 0; i < 3; i++)
                 battle.frame.GetSystem<DamageSystem>()->SendDamage(hero, mob, 1, DamageType::Special);
         }},
    };
    for (const auto& [name, values, begin] : cases) {
        SCOPED_TRACE(name);
        Arena battle;
        const EntityRef hero =
            battle.AddTarget({0, -6}, AgentType::Player, {{damage_element, Value("Fire")}});
        const EntityRef mob = battle.AddMob({0, 0}, values);
        battle.Step(10);
        begin(battle, mob, hero);
        std::vector<std::unique_ptr<Arena>> restored;
        for (int32_t step = 0; step < 40; step++) {
            battle.Step();
            // The earlier copies take the same step as the original before the bytes are compared.
            // The copy that is added at the end of a round takes its first step in the next one,
            // so the 40 rounds make 0 + 1 + ... + 39 = 780 comparisons.
            for (const auto& other : restored) other->Step();
            const auto stored = battle.Save();
            for (size_t i = 0; i < restored.size(); i++)
                ASSERT_EQ(restored[i]->Save(), stored) << "restored after step " << i << ", at " << step;
            restored.push_back(std::make_unique<Arena>());
            restored.back()->Restore(stored);
        }
    }
}

// The types of the events that have switched something on in a unit's view, and not off again.
class Eyes {
public:
    // Most of these events go through the unit's own mediator, but the puddles are announced
    // through that of the game. The unit must already exist, since its managed data is looked up
    // here.
    Eyes(Arena& battle, const EntityRef& unit) {
        Watch<ApplyImpulseEvent, EnableAnimatorEvent, FreezingVisualEffectEvent, PlayFXLoopedEvent,
              PlayLoopedFxByIdEvent, RavagerAbility1Event, SetValueEvent, ShadowVisualEffectEvent,
              ShowSwampMonsterBarEvent, SnowShamanAttackEvent, SpecialEffectEvent,
              TransparentVisualEffectEvent>(battle.frame.GetManagedData(unit)->Mediator);
        Watch<SwampPuddleEvent>(battle.game.Mediator());
    }
    // Holds type names, so two effects that send the same type of event share one entry.
    std::set<std::string> on;

private:
    template <class... Events>
    void Watch(GameMediator& bus) {
        (subscriptions.Add<&Eyes::Note<Events>>(bus, this), ...);
    }
    template <class Event>
    void Note(const Event& event) {
        // An event without such a field can only switch something on, so its entry stays.
        bool isOn = true;
        if constexpr (requires { event.show; }) isOn = event.show;
        if constexpr (requires { event.enable; }) isOn = event.enable;
        // Of the impulses only a stun counts as on.
        if constexpr (requires { event.flag; }) isOn = event.flag && event.impulse == AnimImpulse::Stun;
        // Freezing a unit switches its animator off.
        if constexpr (std::is_same_v<Event, EnableAnimatorEvent>) isOn = !isOn;
        // The casts give both branches the same type, as insert and erase return different ones.
        isOn ? void(on.insert(typeid(Event).name())) : void(on.erase(typeid(Event).name()));
    }

    Subscriptions subscriptions;
};

using CreateEffect = EntityRef (*)(GameFrame& frame, const EntityRef& unit);

// Lets a unit fight until something is switched on in its view, and restores the battle soon afterwards.
// Returns whether anything was.
bool CheckView(std::string_view kind, CreateEffect create = nullptr) {
    Arena battle, restored;
    // The enemy gives the unit a reason to attack, as some things are only switched on in a fight.
    battle.AddTarget({0, 5}, AgentType::Enemy);
    const EntityRef unit = battle.AddUnit(kind, AgentType::Player, {0, 0});
    // Listening starts before the effect is added, so that an event sent right then is noted as
    // well.
    const Eyes live(battle, unit);
    battle.Unit(unit).SpellCasted = true;
    // Ravagers only cast when they are hurt.
    battle.Unit(unit).HealthComponent.SetHealth(FP::_0_50);
    if (create) battle.frame.GetSystem<DamageEffectsSystem>()->AddEffect(unit, create(battle.frame, unit));
    for (int32_t i = 0; i < 300 && live.on.empty(); i++) battle.Step();
    // Many characters may show nothing that lasts, so this isn't a failure here. The caller
    // decides whether it is one.
    if (live.on.empty()) return false;
    // The snapshot is taken a little later, when the events themselves are past and only the state
    // can tell what is on. Something may also have been switched off again by then, which the copy
    // must reflect too.
    battle.Step(9);
    restored.Restore(battle.Save());
    restored.game.Restored = true;
    // The order matters: the unit exists only after Restore(), and the events come from
    // RestoreVisual(), so the subscription has to be made between the two.
    const Eyes eyes(restored, unit);
    restored.game.RestoreVisual();
    EXPECT_EQ(eyes.on, live.on) << kind;
    return true;
}

TEST(SnapshotTest, WhatIsSwitchedOnIsOnInARestoredBattle) {
    using namespace EffectsExtension;
    const Characters characters;
    int32_t count = 0;
    for (const auto& [kind, settings] : CharactersSettings::instance().localCharacters)
        count += CheckView(kind);
    // Guards against a loop that compares next to nothing because hardly a character switched
    // something on.
    EXPECT_GT(count, 15);
    const CreateEffect effects[] = {
        [](auto& frame, auto& unit) { return RefOf(CreateBubbleEffect(frame, unit, 60)); },
        [](auto& frame, auto& unit) { return RefOf(CreateBurningDamageEffect(frame, unit, 1, 9, 60)); },
        [](auto& frame, auto& unit) { return RefOf(CreateColdEffect(frame, unit, 60)); },
        [](auto& frame, auto& unit) { return RefOf(CreateFreezingEffect(frame, unit, 60)); },
        [](auto& frame, auto& unit) { return RefOf(CreateHeroFreezingEffect(frame, unit, 1, 1, false)); },
        [](auto& frame, auto& unit) { return RefOf(CreateIncreaseDamageEffect(frame, unit, 9, 60)); },
        [](auto& frame, auto& unit) { return RefOf(CreateShamanFreezingEffect(frame, unit, unit, 60)); },
        [](auto& frame, auto& unit) { return RefOf(CreateShieldEffect(frame, unit, 9, 60)); },
        [](auto& frame, auto& unit) { return RefOf(CreateStunEffect(frame, unit, 60)); },
    };
    // Here a view without any sign of the effect is a failure, because then nothing would have
    // been compared.
    for (const CreateEffect create : effects) EXPECT_TRUE(CheckView("Archer", create));
}

// The survival mode stops mobs with a StopHeroBehaviourTree, which they must keep when they are restored.
TEST(SnapshotTest, AStoppedUnitStaysStopped) {
    Arena battle;
    const EntityRef mob = battle.AddMob(
        {0, 30}, {{Parameter::move_speed, Value(FP(2))}, {Parameter::health_amount, Value(FP(9))}});
    auto& behaviour = *battle.frame.GetSystem<BehaviourSystem>();
    battle.Step(3);
    // The action gets priority 10, by which it can be told from the default action with 0.
    behaviour.PushAction(mob, battle.frame.MakeAction<MobActionBehaviourReactive>(
                                  mob, AI::StopHeroBehaviourTree(battle.frame, mob), 10));
    battle.Step(3);
    Arena restored;
    const auto stored = battle.Save();
    restored.Restore(stored);
    // A destination would make the mob walk, so it stands still after the next step only if the
    // restored tree stops it.
    restored.Unit(mob).MoveComponent.SetTargetDestination({0, 0, 0});
    restored.Step();
    EXPECT_FALSE(restored.Unit(mob).MoveComponent.IsMoving);
    EXPECT_EQ(restored.Action(mob).GetPriority(), 10);

    // Removing the pushed action must uncover the default one, which shows that the snapshot kept
    // both.
    restored.frame.GetSystem<BehaviourSystem>()->ResetToDefaultAction(mob);
    restored.Step();
    EXPECT_EQ(restored.Action(mob).GetPriority(), 0);
}

}  // namespace
}  // namespace battle
