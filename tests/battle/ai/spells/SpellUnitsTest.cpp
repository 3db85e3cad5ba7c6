/*
 * Tests the units that spells and levels put on the field: waves, vortices, fire spheres, frost
 * walls, puddles, triggers and hidden mobs. Each test places targets just inside and just outside
 * a unit's reach, runs the arena and compares the steps in which they were hit. The flying spells
 * share AddSpell, which makes them move one unit a step, so a hit's step tells how far the spell
 * had come. StepsOf reads the steps and checks the damage along the way.
 */
#include <gtest/gtest.h>

#include <string>

#include "battle/ai/Arena.h"
#include "battle/ai/leaves/BasicLeaves.h"

namespace battle {
namespace {

// Adds a spell that flies up the level for ten units, one a step.
EntityRef AddSpell(Arena& battle, AiType aiType, const TestBattle::Values& more, FP place = 0) {
    // A second has 32 steps, so a speed of 32 is one unit a step.
    TestBattle::Values values = {
        {Parameter::ai_type, Value(aiType)},      {Parameter::move_speed, Value(FP(32))},
        {Parameter::attack_range, Value(FP(10))}, {Parameter::spell_distance, Value(FP(10))},
        {Parameter::spell_damage, Value(FP(40))},
    };
    values.insert(values.end(), more.begin(), more.end());
    return battle.AddTarget({0, place}, AgentType::Player, values);
}

std::vector<int32_t> StepsOf(const Arena::Hits& hits) {
    std::vector<int32_t> steps;
    for (const Arena::Hit& hit : hits) {
        steps.push_back(hit.step);
        // Every spell here is set up to deal 40 a hit, so each comparison of steps checks the
        // damage as well.
        EXPECT_EQ(hit.amount, 40);
    }
    return steps;
}

using Steps = std::vector<int32_t>;

TEST(SpellUnitsTest, AWaveHitsEachEnemyOnceAndEnds) {
    struct Deaths {
        int32_t count = 0;
        void OnDead(const CharacterDeadEvent&) { count++; }
    } deaths;
    // Created after deaths, so the counter that it calls outlives it.
    Arena battle;
    battle.game.Subscribe<&Deaths::OnDead>(&deaths);
    const EntityRef wave = AddSpell(battle, AiType::DamageWave, {{Parameter::spell_width, Value(FP(1))}});
    const EntityRef ahead = battle.AddTarget({0, 5}, AgentType::Enemy);
    const EntityRef atTheEdge = battle.AddTarget({2, 5}, AgentType::Enemy);
    const EntityRef beyond = battle.AddTarget({FP(2.01), 5}, AgentType::Enemy);
    const EntityRef flying = battle.AddTarget({0, 5}, AgentType::Enemy, {{Parameter::is_air, Value(true)}});
    const EntityRef friendly = battle.AddTarget({0, 5});
    battle.Step(12);
    EXPECT_TRUE(battle.frame.CurrentEntities.Contains(wave));
    // The wave outlives its ten units of flight a little and is gone in the thirteenth step.
    battle.Step();
    EXPECT_FALSE(battle.frame.CurrentEntities.Contains(wave));
    battle.Step(5);
    // The five further steps would reveal a death that is announced more than once.
    EXPECT_EQ(deaths.count, 1);
    EXPECT_EQ(StepsOf(battle.HitsOn(ahead)), Steps{5});
    // With a spell_width of 1 the wave reaches two units to the side: 2 is hit and 2.01 isn't. The
    // target at the edge is hit two steps later than the one straight ahead.
    EXPECT_EQ(StepsOf(battle.HitsOn(atTheEdge)), Steps{7});
    for (const EntityRef& spared : {beyond, flying, friendly}) EXPECT_TRUE(battle.HitsOn(spared).empty());
}

TEST(SpellUnitsTest, AVortexBurnsWhoeverStaysInIt) {
    Arena battle;
    AddSpell(battle, AiType::FireVortex,
             {{Parameter::spell_radius, Value(FP(2))}, {Parameter::spell_period, Value(3)}});
    const EntityRef inTheWay = battle.AddTarget({0, 5}, AgentType::Enemy);
    const EntityRef atTheStart = battle.AddTarget({0, -2}, AgentType::Enemy);
    battle.Step(20);
    // The vortex burns every third step, as spell_period says, in steps 1, 4, 7 and 10. The target
    // behind the start feels only the first, because the vortex has moved away by step 4.
    EXPECT_EQ(StepsOf(battle.HitsOn(inTheWay)), Steps({4, 7, 10}));
    EXPECT_EQ(StepsOf(battle.HitsOn(atTheStart)), Steps{1});
}

TEST(SpellUnitsTest, AFireSphereBurnsTheirsAndSparesGoldCarriersUnlessABossThrewIt) {
    const struct {
        AiType aiType;
        const char* target;
        // Steps of the hits on the enemy at 5, the gold carrier at 6 and the enemy at 12. The
        // boss's sphere hits each of them two steps before it would arrive: 3, 4 and 10.
        Steps nearby, carrier, beyond;
        int32_t end;
    } cases[] = {
        // A common sphere bursts at the first enemy that it touches.
        {AiType::FireSphere, "", {5}, {}, {}, 6},
        // A boss's sphere flies through enemies, to its target or to the end of its way.
        {AiType::BossFireSphere, "", {3}, {4}, {10}, 13},
        {AiType::BossFireSphere, "beyond", {3}, {4}, {10}, 11},
    };
    for (const auto& [aiType, target, nearby, carrier, beyond, end] : cases) {
        Arena battle;
        const EntityRef sphere = AddSpell(battle, aiType,
                                          {{Parameter::damage, Value(FP(40))},
                                           {Parameter::damage_radius, Value(FP(3))},
                                           {Parameter::fly_distance, Value(FP(10))},
                                           {Parameter::target, Value(target)}});
        const EntityRef first = battle.AddTarget({0, 5}, AgentType::Enemy);
        const EntityRef second = battle.AddUnit("GoldHero", AgentType::Enemy, {0, 6});
        const EntityRef third = battle.AddTarget({0, 12}, AgentType::Enemy);
        // Matches the target named in the last case. There the sphere ends in step 11, at its
        // target, and not in step 13.
        battle.frame.GetConfig(third)->guid = "beyond";
        int32_t steps = 0;
        // Counts the steps until the sphere is gone, and gives up after 30 so that a sphere that
        // stays can't hang the test.
        for (; battle.frame.CurrentEntities.Contains(sphere) && steps < 30; steps++) battle.Step();
        EXPECT_EQ(steps, end);
        EXPECT_EQ(StepsOf(battle.HitsOn(first)), nearby);
        EXPECT_EQ(StepsOf(battle.HitsOn(second)), carrier);
        EXPECT_EQ(StepsOf(battle.HitsOn(third)), beyond);
    }
}

TEST(SpellUnitsTest, AFireSphereThatTouchesNobodyBurstsWhereItEnds) {
    Arena battle;
    const EntityRef sphere = AddSpell(battle, AiType::FireSphere,
                                      {{Parameter::damage, Value(FP(40))},
                                       {Parameter::damage_radius, Value(FP(3))},
                                       {Parameter::fly_distance, Value(FP(10))}});
    // Too far aside to be touched in flight, but within the burst at the end of the way. The burst
    // reaches 3.5 units although damage_radius is 3.
    const EntityRef aside = battle.AddTarget({FP(3.5), 10}, AgentType::Enemy);
    battle.Step(20);
    EXPECT_EQ(StepsOf(battle.HitsOn(aside)), Steps{12});
    EXPECT_FALSE(battle.frame.CurrentEntities.Contains(sphere));
}

TEST(SpellUnitsTest, AWallFreezesWhomItPasses) {
    for (const bool duel : {false, true}) {
        Arena battle;
        battle.frame.IsPvp = duel;
        // The wall starts at 5 and so has targets both ahead of it and behind it.
        AddSpell(battle, AiType::FrostWall, {{Parameter::spell_range, Value(FP(3))}}, 5);
        const EntityRef ahead = battle.AddTarget({0, 10}, AgentType::Enemy);
        const EntityRef atTheEdge = battle.AddTarget({-4, 10}, AgentType::Enemy);
        const EntityRef beyond = battle.AddTarget({FP(4.01), 10}, AgentType::Enemy);
        const EntityRef justPassed = battle.AddTarget({0, 2}, AgentType::Enemy);
        // The wall reaches three units back from its start: a target at 2 is frozen, one at 1.99
        // is not.
        const EntityRef longPassed = battle.AddTarget({0, FP(1.99)}, AgentType::Enemy);
        battle.Step(8);
        // A duel swaps the full freeze for a cold effect, while the steps and the damage of the
        // hits stay the same.
        const EntityTypes effect = duel ? EntityTypes::ColdEffect : EntityTypes::HeroFreezingEffect;
        const auto& effects = *battle.frame.GetSystem<DamageEffectsSystem>();
        for (const EntityRef& frozen : {ahead, atTheEdge, justPassed}) {
            EXPECT_TRUE(effects.ContainsDamageEffect(frozen, effect));
            EXPECT_EQ(StepsOf(battle.HitsOn(frozen)), Steps{frozen == justPassed ? 2 : 7});
        }
        for (const EntityRef& spared : {beyond, longPassed}) EXPECT_TRUE(battle.HitsOn(spared).empty());
    }
}

TEST(SpellUnitsTest, APuddleHurtsEverybodyInIt) {
    for (const bool limited : {false, true}) {
        Arena battle;
        // At 80 damage a second, a period of 16 steps, which is half a second, gives the 40 a
        // pulse that StepsOf expects.
        const EntityRef puddle = battle.AddTarget({0, 0}, AgentType::Enemy,
                                                  {{Parameter::ai_type, Value(33)},
                                                   {Parameter::attackable, Value(false)},
                                                   {Parameter::dps, Value(FP(80))},
                                                   {Parameter::spell_period, Value(16)},
                                                   {Parameter::damage_radius, Value(FP(2))},
                                                   {Parameter::alive_limit, Value(limited)},
                                                   {Parameter::alive_time, Value(32)}});
        const EntityRef hero = battle.AddTarget({0, 1});
        const EntityRef mob = battle.AddTarget({1, 0}, AgentType::Enemy);
        // The edge itself is outside: at exactly damage_radius nothing is hurt.
        const EntityRef atTheEdge = battle.AddTarget({0, 2});
        const EntityRef flying =
            battle.AddTarget({0, 1}, AgentType::Player, {{Parameter::is_air, Value(true)}});
        battle.Step(60);
        // Pulses come every 16 steps from step 2 on, and the next after 50 would be 66, past the
        // end of the test. An alive_time of 32 still allows the pulse in step 34, but only if
        // alive_limit is set.
        const Steps pulses = limited ? Steps{2, 18, 34} : Steps{2, 18, 34, 50};
        EXPECT_EQ(StepsOf(battle.HitsOn(hero)), pulses);
        EXPECT_EQ(StepsOf(battle.HitsOn(mob)), pulses);
        EXPECT_TRUE(battle.HitsOn(atTheEdge).empty());
        EXPECT_TRUE(battle.HitsOn(flying).empty());
        EXPECT_EQ(battle.frame.CurrentEntities.Contains(puddle), !limited);
    }
}

TEST(SpellUnitsTest, ATriggerGivesItsCueOnceWhenAHeroHasPassed) {
    struct Screen {
        std::vector<std::string> cues;
        void OnCue(const GameTriggerEvent& event) { cues.emplace_back(event.eventName); }
    } screen;
    Arena battle;
    battle.game.Subscribe<&Screen::OnCue>(&screen);
    battle.AddTarget({3, 5}, AgentType::Enemy,
                     {{Parameter::ai_type, Value(51)}, {Parameter::event, Value("bridge")}});
    const EntityRef hero =
        battle.AddUnit("Knight", AgentType::Player, {0, 0}, {{Parameter::move_speed, Value(FP(0))}});
    // Neither its own speed nor the squad may move the hero, so that it stands just where the loop
    // puts it.
    battle.Unit(hero).SquadComponent.SquadMoving = false;
    for (const FP place : {FP(5.4f), FP(5.5f), FP(7)}) {
        battle.Unit(hero).TransformComponent.Initialize({0, 0, place});
        battle.Step(3);
        // The trigger stands at 5 and fires from 5.5 on, even though the hero passes three units
        // to its side. At 7 the count is still one, so the cue isn't repeated.
        EXPECT_EQ(screen.cues.size(), place < FP(5.5f) ? 0u : 1u);
    }
    EXPECT_EQ(screen.cues, std::vector<std::string>{"bridge"});
}

TEST(SpellUnitsTest, AHiddenUnitAppearsWhenSomebodyComesNear) {
    for (const int32_t time : {0, 4}) {
        Arena battle;
        battle.LetUnitsOnly<AI_AppearSequence>();
        const EntityRef mob = battle.AddMob({0, 10}, {{Parameter::health_amount, Value(FP(9))},
                                                      {Parameter::appear_distance, Value(FP(5))},
                                                      {Parameter::appear_time, Value(time)}});
        const EntityRef hero = battle.AddTarget({0, 0});
        battle.Step(10);
        EXPECT_FALSE(battle.Unit(mob).IsAttackable());
        // Brings the hero from ten units away to two, inside the appear_distance of 5.
        battle.Unit(hero).TransformComponent.Initialize({0, 0, 8});
        // The mob can be attacked one step after its appear_time has passed, but never in the
        // first step: a time of 4 takes five steps, and a time of 0 takes two.
        battle.Step(std::max(time, 1));
        EXPECT_FALSE(battle.Unit(mob).IsAttackable());
        battle.Step();
        EXPECT_TRUE(battle.Unit(mob).IsAttackable());
    }
}

}  // namespace
}  // namespace battle
