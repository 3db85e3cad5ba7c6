/*
 * Kills units with different parameters and checks what their death does: which events it sends,
 * whom an explosion reaches, which effects it leaves and what puddle it spawns. Kill makes a unit
 * strike itself with far more damage than it has health and runs two steps, the second of which
 * brings the explosion. The listener joins the events into one string, so a single comparison
 * covers both the events and their order.
 */
#include <gtest/gtest.h>

#include <string>

#include "battle/ai/Arena.h"
#include "battle/combat/EffectsExtension.h"

namespace battle {
namespace {

// Records the events that a death sends to the screen, to the heroes and to the unit's view.
struct Listener {
    std::string log;

    // The first four events are heard for the whole game, the last one for the given unit alone.
    Listener(Arena& battle, const EntityRef& unit) {
        battle.game.Subscribe<&Listener::OnMana>(this);
        battle.game.Subscribe<&Listener::OnRevive>(this);
        battle.game.Subscribe<&Listener::OnHealth>(this);
        battle.game.Subscribe<&Listener::OnDead>(this);
        battle.game.Subscribe<&Listener::OnDeath>(unit, this);
    }
    void OnMana(const LS_FullManaEvent&) { log += "energy "; }
    void OnRevive(const LS_ReviveEvent&) { log += "revival "; }
    void OnHealth(const LS_FullHPEvent&) { log += "health "; }
    void OnDead(const CharacterDeadEvent&) { log += "dead "; }
    void OnDeath(const EntityDeathEvent& event) {
        // Frost is asked first, so a cold death counts as shattering even when the visual is
        // hidden as well.
        log += event.frost ? "shatters " : event.hideVisual ? "vanishes " : "falls ";
    }
};

void Kill(Arena& battle, const EntityRef& unit) {
    battle.frame.GetSystem<DamageSystem>()->SendDamage(unit, unit, 100000, DamageType::Normal);
    battle.Step(2);
}

TEST(DeathActionsTest, TheConfigurationNamesTheDeathAndItsRewards) {
    // Energy is logged before revival although the case names revival first, and both come before
    // the fall. In the cold suicide no energy is logged at all. A puddle alone leaves the unit in
    // the frame after the seven steps, but when suicide is set too, the unit is gone. A
    // hide_visual of false lets a suicide fall visibly.
    const struct {
        TestBattle::Values values;
        bool cold;
        const char* log;
        bool stays;
    } cases[] = {
        {{}, false, "falls dead ", false},
        {{{Parameter::revive_action, Value(true)}, {Parameter::energy_action, Value(true)}},
         false,
         "energy revival falls dead ",
         false},
        {{{Parameter::energy_action, Value(true)}, {Parameter::suicide, Value(true)}},
         true,
         "shatters dead ",
         false},
        {{{Parameter::suicide, Value(true)}, {Parameter::fire_puddle_effect, Value(true)}},
         false,
         "vanishes dead ",
         false},
        {{{Parameter::suicide, Value(true)}, {Parameter::hide_visual, Value(false)}},
         false,
         "falls dead ",
         false},
        {{{Parameter::fire_puddle_effect, Value(true)}}, false, "vanishes dead ", true},
    };
    for (const auto& [values, cold, log, stays] : cases) {
        Arena battle;
        const EntityRef unit = battle.AddTarget({0, 0}, AgentType::Enemy, values);
        const Listener listener(battle, unit);
        if (cold) {
            const auto effect = EffectsExtension::CreateColdEffect(battle.frame, unit, 64);
            battle.frame.GetSystem<DamageEffectsSystem>()->AddEffect(unit, effect->entity.entityRef);
        }
        Kill(battle, unit);
        battle.Step(5);
        EXPECT_EQ(listener.log, log);
        EXPECT_EQ(battle.frame.CurrentEntities.Contains(unit), stays) << log;
    }
}

TEST(DeathActionsTest, AnExplosionReachesByTheSumOfTheSquares) {
    // The cases fit a target of radius 1 and the rule that the square of the distance is at most
    // the sum of the squared radii. For 2 and 1.9, 4 is within 3.61 + 1. For 2.5 and 2, 6.25
    // exceeds 4 + 1, though the plain sum of the radii, 3, would reach. Equality counts, as the
    // first case shows.
    const struct {
        FP distance, radius;
        bool hit;
    } cases[] = {{1, 0, true}, {FP(1.1), 0, false}, {2, FP(1.9), true}, {FP(2.5), 2, false}};
    for (const auto& [distance, radius, hit] : cases) {
        Arena battle;
        const EntityRef bomb = battle.AddTarget({0, 0}, AgentType::Enemy,
                                                {{Parameter::suicide, Value(true)},
                                                 {Parameter::damage, Value(FP(70))},
                                                 {Parameter::damage_radius, Value(radius)}});
        const EntityRef hero = battle.AddTarget({0, distance});
        // This kind of explosion does not spare its own side, so both neighbours expect the same.
        const EntityRef friendly = battle.AddTarget({0, -distance}, AgentType::Enemy);
        Kill(battle, bomb);
        const Arena::Hits expected = hit ? Arena::Hits{{2, 70}} : Arena::Hits();
        EXPECT_EQ(battle.HitsOn(hero), expected) << distance.ToString();
        EXPECT_EQ(battle.HitsOn(friendly), expected) << distance.ToString();
        // The one hit is the blow from Kill, so the explosion leaves out the bomb itself.
        EXPECT_EQ(battle.HitsOn(bomb).size(), 1u);
    }
}

TEST(DeathActionsTest, SomeExplosionsLeaveAnEffect) {
    const struct {
        Parameter key, time;
        EntityTypes effect;
        // Where this is true, the bomb's own side takes both the damage and the effect, otherwise
        // neither.
        bool hurtsFriends;
    } cases[] = {
        {Parameter::suicide_fire_damage_effect, Parameter::burning_time, EntityTypes::BurningDamageEffect,
         false},
        {Parameter::death_cold_damage_effect, Parameter::cold_time, EntityTypes::ColdEffect, false},
        {Parameter::death_freezing_damage_effect, Parameter::freezing_time, EntityTypes::FreezingEffect,
         true},
    };
    for (const auto& [key, time, effect, hurtsFriends] : cases) {
        Arena battle;
        const auto& effects = *battle.frame.GetSystem<DamageEffectsSystem>();
        const EntityRef bomb = battle.AddTarget({0, 0}, AgentType::Enemy,
                                                {{key, Value(true)},
                                                 {time, Value(10)},
                                                 {Parameter::damage, Value(FP(20))},
                                                 {Parameter::explosion_radius, Value(FP(3))}});
        const EntityRef hero = battle.AddTarget({0, 2});
        const EntityRef friendly = battle.AddTarget({0, -2}, AgentType::Enemy);
        // With a radius of 3 it is out of reach by the rule of the squares: 16 is more than 9 + 1.
        const EntityRef distant = battle.AddTarget({0, 4});
        Kill(battle, bomb);
        EXPECT_TRUE(effects.ContainsDamageEffect(hero, effect));
        EXPECT_EQ(effects.ContainsDamageEffect(friendly, effect), hurtsFriends);
        EXPECT_EQ(battle.HitsOn(hero), Arena::Hits({{2, 20}}));
        EXPECT_EQ(battle.HitsOn(friendly).size(), hurtsFriends ? 1u : 0u);
        EXPECT_TRUE(battle.HitsOn(distant).empty());
        // The effect starts in step 2 and lasts 10 steps, so it is still there after step 11 and
        // gone after step 12.
        battle.Step(9);
        EXPECT_TRUE(effects.ContainsDamageEffect(hero, effect));
        battle.Step();
        EXPECT_FALSE(effects.ContainsDamageEffect(hero, effect));
    }
}

// Snapshots also store values that the action looks up again when it starts.
TEST(DeathActionsTest, AnExplosionStoresAsMuchAsEver) {
    Arena battle;
    const EntityRef bomb =
        battle.AddTarget({0, 0}, AgentType::Enemy, {{Parameter::suicide_fire_damage_effect, Value(true)}});
    // The action is pushed by hand and no step follows, so it is measured without a kill. A
    // different size would mean that a snapshot holds more or less than before.
    battle.frame.GetSystem<BehaviourSystem>()->PushDeathAction(bomb);
    EXPECT_EQ(battle.Action(bomb).Name(), "SuicideDeath");
    EXPECT_EQ(Stored(battle.Action(bomb)).size(), 79u);
}

TEST(DeathActionsTest, APuddleIsAUnitOfItsOwn) {
    // Takes the place of the system that creates units. It keeps the configuration it is given and
    // creates nothing, so the test can look at the puddle before it becomes a unit.
    struct Spawner : IEcsSystem, IEcsSpawnSystem {
        int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
        void SpawnEntity(std::shared_ptr<EntityConfig> config) override { spawned = std::move(config); }
        std::shared_ptr<EntityConfig> spawned;
    };
    // With a puddle_level of -1 the puddle takes the level of the dying unit, which is set to 5
    // below, while 7 is used as it is.
    for (const int32_t level : {-1, 7}) {
        const auto spawner = std::make_shared<Spawner>();
        Arena battle(spawner);
        const EntityRef unit = battle.AddTarget({3, 4}, AgentType::Enemy,
                                                {{Parameter::fire_puddle_effect, Value(true)},
                                                 {Parameter::spawn_entity, Value("BurningPuddle")},
                                                 {Parameter::puddle_level, Value(level)},
                                                 {Parameter::alive_time, Value(96)},
                                                 {Parameter::alive_limit, Value(true)}});
        battle.frame.GetConfig(unit)->level = 5;
        Kill(battle, unit);
        ASSERT_TRUE(spawner->spawned);
        const EntityConfig& puddle = *spawner->spawned;
        EXPECT_EQ(puddle.GetName(), "BurningPuddle");
        EXPECT_EQ(puddle.level, level < 0 ? 5 : level);
        EXPECT_EQ(puddle.position, FPVector2(3, 4));
        EXPECT_EQ(puddle.GetFixedFrameValue(Parameter::alive_time, 0), 96);
        EXPECT_TRUE(puddle.GetBoolValue(Parameter::alive_limit, false));
        EXPECT_FALSE(puddle.GetGuid().empty());
        EXPECT_EQ(battle.Action(unit).Name(), "SpawnDamagePuddleDeath");
    }
}

}  // namespace
}  // namespace battle
