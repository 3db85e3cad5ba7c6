/*
 * Tests the rules that end a battle and rate it in stars, for campaign, bonus and clan boss
 * battles, and the agent system that places heroes and plays the ending. Each test builds a
 * TestBattle from a few systems, then sets statistics, health or positions by hand instead of
 * fighting for them. Events go to a Heard recorder, which has to be subscribed before the action
 * that sends them. The end of a battle is read after a further Step, while a status can be asked
 * for at once.
 */
#include "battle/TestBattle.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/modes/CompleteGameByDistanceService.h"
#include "battle/modes/CompleteGameByTimerSystem.h"
#include "battle/modes/CompleteGameSystem.h"
#include "battle/modes/GameAgentSystem.h"
#include "battle/modes/GoldAmountSystems.h"
#include "battle/modes/bonus/CustomGameCompletionStatusSystem.h"
#include "battle/modes/campaign/CampaignCompletionStatusSystem.h"
#include "battle/modes/clan_boss/ClanBossCompletionStatusSystem.h"

namespace battle {
namespace {

// Keeps a copy of each event in the order of arrival. It is subscribed by address, so it has to
// stay in place while events are sent.
template <class Event>
struct Heard {
    std::vector<Event> events;
    void On(const Event& event) { events.push_back(event); }
};

TEST(CampaignCompletionStatusSystem, CountsGoldAndFallenHeroes) {
    const auto status = std::make_shared<CampaignCompletionStatusSystem>();
    TestBattle battle({status});
    battle.AddUnit("Knight", AgentType::Player, {0, 0});
    battle.game.QuestInfo->condition3Stars = 60;
    // The rows stand on both sides of each limit: 60 gold without a death earns three stars, a
    // death or one missing gold costs one of them, 49 is just too little for two, and 0 earns
    // none.
    const struct {
        int32_t gold, deaths, stars;
    } cases[] = {{60, 0, 3}, {60, 1, 2}, {59, 0, 2}, {50, 0, 2}, {49, 0, 1}, {1, 0, 1}, {0, 0, 0}};
    for (const auto& [gold, deaths, stars] : cases) {
        battle.frame.statistics.goldAmount = gold;
        battle.frame.statistics.heroesDeathCount = deaths;
        EXPECT_EQ(static_cast<int32_t>(status->GetCompletionStatus()), stars) << gold << " gold";
    }
}

TEST(CampaignCompletionStatusSystem, ATheftTellsTheStarsBeforeItAndStopsAtNothing) {
    TestBattle battle({std::make_shared<CampaignCompletionStatusSystem>()});
    battle.AddUnit("GoldRunner", AgentType::Player, {0, -1});
    battle.AddUnit("Knight", AgentType::Player, {0, 0});
    battle.frame.statistics.goldAmount = 60;
    Heard<StarsCountChangedEvent> stars;
    Heard<GoldChangedEvent> gold;
    battle.game.Subscribe<&Heard<StarsCountChangedEvent>::On>(&stars);
    battle.game.Subscribe<&Heard<GoldChangedEvent>::On>(&gold);
    // From 60 gold the first theft leaves 40. The second asks for 70, more than is left, so the
    // gold stops at 0 and doesn't become -30.
    battle.game.Send(StealGoldEvent{20});
    battle.game.Send(StealGoldEvent{70});
    ASSERT_EQ(gold.events.size(), 2u);
    EXPECT_EQ(gold.events[0].goldAmount, 40);
    EXPECT_EQ(gold.events[0].sign, -1);
    EXPECT_EQ(gold.events[1].goldAmount, 0);
    // The stars belong to the gold before each theft: 60 gives 2 and 40 gives 1. Counted
    // afterwards, the second event would carry 0.
    EXPECT_EQ(stars.events[0].stars, 2);
    EXPECT_EQ(stars.events[1].stars, 1);
    battle.Step();
    EXPECT_TRUE(battle.game.IsComplete()) << "without gold there is nothing left to fight for";
}

TEST(CompletionTest, EndsWhenTheHeroesAreDeadOrHaveArrived) {
    TestBattle battle(
        {std::make_shared<CompleteGameSystem>(), std::make_shared<CompleteGameByDistanceService>(100)});
    // A living hero keeps CompleteGameSystem from ending the battle, so the end below comes from
    // the distance.
    battle.AddUnit("Knight", AgentType::Player, {0, 0});
    // The service is built with 100, but the squad has to be 5 further, so 104.9 isn't enough and
    // 105 is.
    battle.frame.SetSquadPosition({0, 0, FP(104.9)});
    battle.Step();
    EXPECT_FALSE(battle.game.IsComplete());
    battle.frame.SetSquadPosition({0, 0, 105});
    battle.Step();
    EXPECT_TRUE(battle.game.IsComplete());

    // A battle without a single hero counts as one whose heroes are dead, so the first step ends
    // it.
    TestBattle lost({std::make_shared<CompleteGameSystem>()});
    lost.Step();
    EXPECT_TRUE(lost.game.IsComplete());
}

TEST(CompleteGameByTimerSystem, CountsTheSecondsDown) {
    TestBattle battle({std::make_shared<CompleteGameByTimerSystem>(3)});
    Heard<GameEndTimeChangedEvent> times;
    battle.game.Subscribe<&Heard<GameEndTimeChangedEvent>::On>(&times);
    // At 32 steps to a second, 96 steps use up the 3 seconds. The remaining time has been told
    // three times by then, from 3 down to 1, and the end comes with the step after.
    battle.Step(96);
    EXPECT_FALSE(battle.game.IsComplete());
    ASSERT_EQ(times.events.size(), 3u);
    EXPECT_EQ(times.events[0].time, 3);
    EXPECT_EQ(times.events[2].time, 1);
    battle.Step();
    EXPECT_TRUE(battle.game.IsComplete());
}

TEST(ClanBossCompletionStatusSystem, CountsWhoIsLeft) {
    const auto status = std::make_shared<ClanBossCompletionStatusSystem>();
    TestBattle battle({status});
    const auto hero = std::make_shared<EntityConfig>("Knight", 0, "k");
    for (int32_t i = 0; i < 5; i++) battle.frame.heroes.Add(hero);
    // Each round checks first and adds a fallen hero afterwards. Of five heroes, none dead gives 3
    // stars, one to three dead give 2, four give 1 and five give 0.
    for (const int32_t stars : {3, 2, 2, 2, 1, 0}) {
        EXPECT_EQ(static_cast<int32_t>(status->GetCompletionStatus()), stars)
            << battle.frame.diedHeroes.Count() << " dead";
        battle.frame.diedHeroes.Add(hero);
    }
}

TEST(CustomGameCompletionStatusSystem, CountsTheGoldOfOpenedChests) {
    const auto status = std::make_shared<CustomGameCompletionStatusSystem>();
    const auto gold = std::make_shared<CustomGoldAmountSystem>();
    TestBattle battle({status, gold});
    battle.game.QuestInfo->questType = GameType::bonus;
    std::vector<EntityRef> chests;
    for (const FP amount : {FP(2.5), FP(3)}) {
        auto chest = std::make_shared<EntityConfig>("Chest1", 0, "chest");
        chest->SetCustomValue(Parameter::contain_gold, true);
        chest->SetCustomValue(Parameter::gold_amount, amount);
        battle.frame.enemies.Add(chest);
        chests.push_back(battle.AddUnit(chest, AgentType::Enemy));
    }
    // The chests have to be listed before this, since their sum is read right after: 2.5 + 3 =
    // 5.5, reported as 6.
    gold->Initialize();
    status->Initialize();
    EXPECT_EQ(gold->GetMaxGoldAmount(), 6);
    EXPECT_EQ(status->GetCompletionStatus(), QuestCompletionStatus::None);
    battle.frame.DestroyEntity(chests[0]);
    EXPECT_EQ(status->GetCompletionStatus(), QuestCompletionStatus::Star1);
    battle.frame.DestroyEntity(chests[1]);
    EXPECT_EQ(status->GetCompletionStatus(), QuestCompletionStatus::Star3);
    // The debug status overrules the three stars just earned and also ends the battle on the next
    // step.
    status->SetDebugCompletionStatus(QuestCompletionStatus::Star2);
    battle.Step();
    EXPECT_TRUE(battle.game.IsComplete());
    EXPECT_EQ(status->GetCompletionStatus(), QuestCompletionStatus::Star2);
}

TEST(GameAgentSystem, CreatesHeroesThatFitAndCelebratesTheEnd) {
    TestBattle battle({std::make_shared<GameAgentSystem>(), std::make_shared<DamageEffectsSystem>(),
                       std::make_shared<CampaignCompletionStatusSystem>()});
    Heard<PlayGameEvent> plays;
    Heard<WinAnimationEvent> ends;
    battle.game.Subscribe<&Heard<PlayGameEvent>::On>(&plays);
    battle.game.Subscribe<&Heard<WinAnimationEvent>::On>(&ends);
    const FPVector2 places[] = {{0, 0}, {FP(1.5), 0}, {3, 0}, {9, 0}};
    for (const FPVector2& place : places) {
        auto hero = std::make_shared<EntityConfig>("Knight", 0, place.ToString());
        hero->position = place;
        battle.frame.heroes.Add(hero);
    }
    // With gold left, the ending below counts as a win. The next test loses all of it and gets a
    // defeat.
    battle.frame.statistics.goldAmount = 100;
    battle.game.LS_StartGame();
    // The second hero overlaps the first, and the last stands outside the field, so two are left.
    EXPECT_EQ(battle.frame.Heroes.Count(), 2);
    EXPECT_EQ(plays.events.size(), 2u);

    battle.Step();
    const EntityRef fallen = battle.frame.Heroes[0];
    battle.Unit(fallen).HealthComponent.healthAmount = 0;
    battle.frame.DestroyEntity(fallen);
    EXPECT_EQ(battle.frame.statistics.heroesDeathCount, 1);
    battle.game.LS_CompleteGame();
    battle.Step();
    ASSERT_EQ(ends.events.size(), 1u);
    EXPECT_TRUE(ends.events[0].win);
}

TEST(GameAgentSystem, ALostBattleStopsTheGoldRunner) {
    const auto agent = std::make_shared<GameAgentSystem>();
    TestBattle battle(
        {agent, std::make_shared<DamageEffectsSystem>(), std::make_shared<CampaignCompletionStatusSystem>()});
    const EntityRef runner =
        battle.AddUnit("GoldRunner", AgentType::Player, {0, -1}, {{Parameter::move_speed, Value(FP(3))}});
    battle.AddUnit("Knight", AgentType::Player, {0, 2});
    // The target is far away, so the runner is still on its way when the battle is lost.
    battle.Unit(runner).SetMoveTarget(FPVector2(0, 50));
    Heard<WinAnimationEvent> ends;
    Heard<EntityDeathEvent> deaths;
    battle.game.Subscribe<&Heard<WinAnimationEvent>::On>(&ends);
    battle.frame.Subscribe<&Heard<EntityDeathEvent>::On>(runner, &deaths);
    battle.frame.statistics.goldAmount = 1;
    battle.Step();
    EXPECT_EQ(battle.Unit(runner).MoveComponent.CurrentSpeed(), 3);

    // This takes the last gold. The following step must send the ending and the runner's death
    // once each and leave the runner without speed.
    battle.game.Send(StealGoldEvent{1});
    battle.Step();
    ASSERT_EQ(ends.events.size(), 1u);
    EXPECT_FALSE(ends.events[0].win);
    EXPECT_EQ(deaths.events.size(), 1u);
    EXPECT_EQ(battle.Unit(runner).MoveComponent.moveSpeed, 0);
    EXPECT_FALSE(battle.Unit(runner).MoveComponent.IsMoving);
}

TEST(GameAgentSystem, AHeroThatComesBackMayHaveAShield) {
    const auto agent = std::make_shared<GameAgentSystem>();
    const auto effects = std::make_shared<DamageEffectsSystem>();
    TestBattle battle({agent, effects, std::make_shared<CampaignCompletionStatusSystem>()});
    const auto hero = std::make_shared<EntityConfig>("Knight", 0, "k");
    for (const bool shield : {false, true}) {
        ASSERT_TRUE(battle.frame.ResurrectHero(hero, 1, shield));
        // A hero that comes back is added at the end of the list, so the last one is that of this
        // round.
        const EntityRef unit = battle.frame.Heroes[battle.frame.Heroes.Count() - 1];
        battle.Step();
        EXPECT_EQ(effects->ContainsDamageEffect(unit, EntityTypes::ShieldEffect), shield);
        EXPECT_FALSE(battle.Unit(unit).ParametersComponent.resurrected);
    }
    // Two heroes have been added by now: 1 is accepted, while 2 and -1 are refused.
    EXPECT_TRUE(agent->CanCast(1));
    EXPECT_FALSE(agent->CanCast(2));
    EXPECT_FALSE(agent->CanCast(-1));
}

}  // namespace
}  // namespace battle
