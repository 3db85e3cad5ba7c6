/*
 * Checks when a squad marches, when it halts for a boss, and how far it gets. March sets up one
 * hero at the origin with the systems that decide on marching and advance the squad's position.
 * The tests place a boss or change a unit, run a step and read the hero's SquadMoving flag. The
 * clan boss has a movement system of its own, so the last test builds its battle itself.
 */
#include "battle/TestBattle.h"
#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/modes/clan_boss/ClanBossMoveSquadSystem.h"
#include "battle/movement/MoveSquadSystem.h"
#include "battle/movement/SquadPositionSystem.h"

namespace battle {
namespace {

// A squad of one hero, with or without a boss ahead. Units don't act by themselves.
struct March {
    explicit March(const char* hero = "Archer", const TestBattle::Values& values = {})
        : battle({std::make_shared<MoveSquadSystem>(), std::make_shared<SquadPositionSystem>(),
                  std::make_shared<DamageEffectsSystem>()}) {
        TestBattle::Values all{{Parameter::attack_angle, Value(FP(45))}};
        all.insert(all.end(), values.begin(), values.end());
        // "this" is needed because the parameter of the same name hides the member.
        this->hero = battle.AddUnit(hero, AgentType::Player, {0, 0}, all);
    }

    void AddBoss(const FPVector2& place) {
        battle.AddUnit("OgreBoss1", AgentType::Enemy, place,
                       {{Parameter::is_boss, Value(true)}, {Parameter::agent_radius, Value(FP(2))}});
    }
    // Runs a step and returns whether the squad marches.
    bool Marches() {
        battle.Step();
        return battle.Unit(hero).SquadComponent.SquadMoving;
    }

    TestBattle battle;
    EntityRef hero;
};

// A boss exactly at the bound halts the squad, and a hair farther away it doesn't. For the Archer
// the bound is 2 + 1 = 3, for the Knight 2 + 3 - 1 = 4. The last two bosses are exactly 3 away,
// since 2.4 and 1.8 are the sides of a right triangle with that hypotenuse, but lie outside the
// attack angle of 45 degrees. That lets the Archer march on, while the Healer halts all the same.
TEST(MoveSquadSystem, HaltsForABossInReachOfAPlaceInTheSquad) {
    const FP hair = FP::FromRaw(64);
    const TestBattle::Values melee{{Parameter::is_melee, Value(true)},
                                   {Parameter::attack_range, Value(FP(3))}};
    const struct {
        const char* hero;
        TestBattle::Values values;
        FPVector2 boss;
        bool marches;
    } cases[] = {
        {"Archer", {}, {0, 3}, false},             // in reach: the boss's radius of 2, and 1
        {"Archer", {}, {0, 3 + hair}, true},       //
        {"Archer", {}, {0, -2}, true},             // behind
        {"Knight", melee, {0, 4}, false},          // in reach: the radius of 2, and the range of 3 less 1
        {"Knight", melee, {0, 4 + hair}, true},    //
        {"Archer", {}, {FP(2.4), FP(1.8)}, true},  // 53 degrees aside
        {"Healer", {}, {FP(2.4), FP(1.8)}, false},
    };
    for (const auto& [hero, values, boss, marches] : cases) {
        March march(hero, values);
        march.AddBoss(boss);
        EXPECT_EQ(march.Marches(), marches) << hero << " and a boss at " << boss.ToString();
    }
}

TEST(MoveSquadSystem, TheDeadHoldNobodyUp) {
    March march;
    march.AddBoss({0, 3});
    ASSERT_FALSE(march.Marches());
    // The boss stays in reach, so the fallen hero is the one thing that has changed between the
    // two checks.
    march.battle.Unit(march.hero).HealthComponent.healthAmount = 0;
    EXPECT_TRUE(march.Marches());
}

// The boss stands 3 straight ahead of the GoldRunner in both cases; what differs is the Archer's
// range. The Archer is about 7.6 away from the boss, which lies some 23 degrees aside and so
// within the angle. A range of 3 falls short even with the boss's radius of 2 added, while 14 is
// ample. The decision has to be the same for all three units.
TEST(MoveSquadSystem, ABossBeforeTheGoldCarrierHaltsEverybodyWhereSomebodyCanStrike) {
    for (const auto& [range, marches] : {std::pair(3, true), {14, false}}) {
        March march("Archer", {{Parameter::attack_range, Value(FP(range))}});
        const EntityRef others[] = {march.battle.AddUnit("GoldRunner", AgentType::Player, {3, 4},
                                                         {{Parameter::attack_angle, Value(FP(45))}}),
                                    march.battle.AddUnit("Santa", AgentType::Player, {-8, 0})};
        ASSERT_TRUE(march.Marches());
        march.AddBoss({3, 7});
        EXPECT_EQ(march.Marches(), marches) << range;
        for (const EntityRef& unit : others)
            EXPECT_EQ(march.battle.Unit(unit).SquadComponent.SquadMoving, marches) << range;
    }
}

TEST(MoveSquadSystem, MarchesOnWithoutAFallenCarrier) {
    March march;
    const EntityRef carrier = march.battle.AddUnit("GoldHero", AgentType::Player, {8, 0});
    march.battle.frame.DestroyEntity(carrier);
    // The wait is long enough for the frame to clean up the destroyed unit. The assertion below
    // makes sure that its config is really gone, so the system has to cope with a carrier it can
    // no longer look up.
    march.battle.Step(GameFrame::cleanUpTime + 2);
    ASSERT_FALSE(march.battle.frame.GetConfig(carrier));
    EXPECT_TRUE(march.Marches());
}

// In 32 steps the squad covers 3 units at full speed. Slowed, it covers 1.5 in as many steps and
// reaches 4.5. While the services are paused, steps still run but the position stays.
TEST(SquadPositionSystem, AdvancesWithTheSquadAndHalfAsFastWhenSlowed) {
    March march;
    GameFrame& frame = march.battle.frame;
    march.battle.Step(32);
    EXPECT_EQ(frame.SquadPosition().Z, 3);

    const auto effects = frame.GetSystem<DamageEffectsSystem>();
    const auto slow = EffectsExtension::CreateSlowSpeedEffect(frame, march.hero);
    slow->Follow(march.hero);
    effects->AddEffect(march.hero, slow->entity.entityRef);
    march.battle.Step(32);
    EXPECT_EQ(frame.SquadPosition().Z, FP(4.5));

    march.battle.game.PauseServices = true;
    march.battle.Step(32);
    EXPECT_EQ(frame.SquadPosition().Z, FP(4.5));
}

TEST(ClanBossMoveSquadSystem, MarchesUpToTheBossWhileSomebodyCanAct) {
    TestBattle battle({std::make_shared<ClanBossMoveSquadSystem>(), std::make_shared<SquadPositionSystem>(),
                       std::make_shared<DamageEffectsSystem>(), std::make_shared<BehaviourSystem>()});
    const EntityRef hero =
        battle.AddUnit("Archer", AgentType::Player, {0, 0}, {{Parameter::agent_height, Value(FP(2))}});
    // A reference, so each check below reads the flag as the latest step left it.
    const auto& marches = battle.Unit(hero).SquadComponent.SquadMoving;
    // Cleared by hand, so that the first check would notice if the system started the march
    // without a boss.
    battle.Unit(hero).SquadComponent.SquadMoving = false;
    battle.Step(2);
    EXPECT_FALSE(marches) << "there is no boss yet";

    battle.AddUnit("Kelgon", AgentType::Enemy, {0, 10},
                   {{Parameter::is_boss, Value(true)}, {Parameter::agent_height, Value(FP(3))}});
    battle.Step(2);
    EXPECT_TRUE(marches);

    const auto stun = EffectsExtension::CreateStunEffect(battle.frame, hero, 5);
    battle.frame.GetSystem<DamageEffectsSystem>()->AddEffect(hero, stun->entity.entityRef);
    battle.Step();
    EXPECT_FALSE(marches) << "all are stunned";
    // Ten steps outlast the stun, and the march resumes by itself.
    battle.Step(10);
    EXPECT_TRUE(marches);

    // The hero's front reaches the boss's: 5 + 2 = 10 - 3.
    battle.frame.SetSquadPosition({0, 0, 5});
    battle.Step();
    EXPECT_FALSE(marches);
}

}  // namespace
}  // namespace battle
