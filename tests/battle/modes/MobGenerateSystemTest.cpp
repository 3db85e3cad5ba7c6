/*
 * Checks how enemies enter and leave a battle as the squad moves on, and how triggers and groups
 * bring in more of them. Level builds a battle from the generator and the trigger system alone. A
 * test queues configs or sends trigger events, moves the squad by hand, and then counts the
 * enemies, which itself runs a step. The expected numbers therefore depend on how many steps have
 * passed and on the generator running before the triggers within a step.
 */
#include "battle/modes/MobGenerateSystem.h"

#include "battle/TestBattle.h"
#include "battle/levels/QuestInfo.h"
#include "battle/modes/TriggerSystem.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// A battle in which each test queues the enemies.
struct Level {
    // Declared before the battle because members are initialized in this order and the battle's
    // initializer copies this pointer.
    std::shared_ptr<MobGenerateSystem> mobs = std::make_shared<MobGenerateSystem>();
    TestBattle battle{{mobs, std::make_shared<TriggerSystem>()}};

    // The config's position is planar: its second number is the distance along the march, which
    // the squad's position holds as Z. Queueing creates no unit yet; that happens in a later step,
    // once the generator finds the squad near enough and has room.
    std::shared_ptr<EntityConfig> Queue(const FPVector2& place, const TestBattle::Values& values = {}) {
        auto config = std::make_shared<EntityConfig>("Goblin1", 0, "goblin");
        config->position = place;
        for (const auto& [key, value] : values) config->SetCustomValue(key, value);
        mobs->SpawnEntity(config);
        return config;
    }
    // Runs a step and returns the number of enemies.
    int32_t Enemies() {
        // The step comes before the count, so a squad position set just before the call has
        // already had its effect. Each call also moves time on by one step.
        battle.Step();
        int32_t count = 0;
        for (const EntityRef& unit : battle.frame.CurrentEntities)
            count += battle.Unit(unit).AgentController.controllerID == AgentType::Enemy;
        return count;
    }
};

// The first enemy waits at 32 with the default scan distance, the second at 41 with its own of 40.
// From 0 both are too far off. From 1 the distances are 31 and 40, and both appear. At 42 the
// first is exactly 10 behind and stays; at 42.01 it goes, while the second, only 1.01 behind, is
// kept.
TEST(MobGenerateSystem, CreatesWhoComesNearAndRemovesWhoFallsBehind) {
    Level level;
    level.Queue({0, 32});
    level.Queue({0, 41}, {{Parameter::scan_distance, Value(FP(40))}});
    EXPECT_EQ(level.Enemies(), 0);
    level.battle.frame.SetSquadPosition({0, 0, 1});
    EXPECT_EQ(level.Enemies(), 2);
    level.battle.frame.SetSquadPosition({0, 0, 42});
    EXPECT_EQ(level.Enemies(), 2) << "exactly 10 behind";
    level.battle.frame.SetSquadPosition({0, 0, FP(42.01)});
    EXPECT_EQ(level.Enemies(), 1);
}

// Three enemies more than the battle can hold are queued. Destroying five units frees five slots,
// but just three enemies are still waiting, so the count ends at EntityMaxCount - 5 + 3. The 110
// steps outlast the time for which a destroyed unit's slot stays taken.
TEST(MobGenerateSystem, KeepsEnemiesWaitingWhileThereIsNoRoom) {
    Level level;
    for (int32_t i = 0; i < EntityMaxCount + 3; i++) level.Queue({0, 5});
    EXPECT_EQ(level.Enemies(), EntityMaxCount);
    for (int32_t i = 0; i < 5; i++) level.battle.frame.DestroyEntity(level.battle.frame.CurrentEntities[i]);
    // A slot is reused 96 steps after its unit was last simulated.
    level.battle.Step(110);
    EXPECT_EQ(level.Enemies(), EntityMaxCount - 2);
}

TEST(MobGenerateSystem, ATriggerSpawnsItsGroupsInTurn) {
    Level level;
    QuestInfo& description = *level.battle.game.QuestInfo;
    // Each id serves both as the config's GUID and as the name of a group, whose member list
    // refers to the config by that GUID. At 500 the members are far beyond the distance at which
    // queued enemies appear, so it is the trigger that brings them and not the squad's approach.
    for (const char* id : {"first", "second"}) {
        auto member = std::make_shared<EntityConfig>("Crud1", 0, id);
        member->position = {0, 500};
        description.entitiesInGroups.Add(member);
        description.groups.push_back({id, {id}});
    }
    auto trigger = std::make_shared<TimeTriggerData>();
    trigger->id = "t";
    trigger->triggerHandleEvent = TriggerHandleEvent::OnSeeEnemyEvent;
    trigger->triggerActionType = TriggerActionType::SpawnByGame;
    trigger->groups.Add("first");
    trigger->groups.Add("second");
    // With two groups and three firings, a cycled trigger has to start again with the first group,
    // which the last check below confirms.
    trigger->cycled = true;
    trigger->delay = 2;
    trigger->period = 3;
    auto boss = std::make_shared<EntityConfig>("OgreBoss1", 0, "boss");
    boss->AddTrigger("t", trigger);
    const EntityRef unit = level.battle.AddUnit(boss, AgentType::Enemy);

    std::vector<int32_t> spawnedAt;
    level.battle.Step(3);
    EXPECT_EQ(level.Enemies(), 1) << "nobody has been seen yet";
    // Of these two events only the second is of the kind the trigger waits for.
    level.battle.frame.Send(TriggerEvent{TriggerHandleEvent::OnLandingEvent, unit});
    level.battle.frame.Send(TriggerEvent{TriggerHandleEvent::OnSeeEnemyEvent, unit});
    // The count starts at 1 because the boss is an enemy too. A step is noted when the count has
    // grown since the step before.
    for (int32_t step = 1, before = 1; step <= 12; step++) {
        const int32_t now = level.Enemies();
        if (now > before) spawnedAt.push_back(step);
        before = now;
    }
    // The trigger fires after the generator has run, in steps 2, 6 and 10, so the units come a step later.
    EXPECT_EQ(spawnedAt, (std::vector<int32_t>{3, 7, 11}));
    EXPECT_TRUE(level.battle.Unit(unit).SpawnComponent.IsSpawned);
    // The first place belongs to the boss, so the spawned units start at index 1.
    const auto& units = level.battle.frame.CurrentEntities;
    EXPECT_EQ(level.battle.frame.GetConfig(units[1])->GetGuid(), "first");
    EXPECT_EQ(level.battle.frame.GetConfig(units[2])->GetGuid(), "second");
    EXPECT_EQ(level.battle.frame.GetConfig(units[3])->GetGuid(), "first");
}

// In a survival quest a group is placed by the frame's Shift. The member is configured at (2, 5);
// with Shift at 100 and then 150 it appears at (2, 95) and (2, 145), so its x is kept and it
// stands 5 short of Shift.
TEST(MobGenerateSystem, ASurvivalGroupComesWhereTheSquadIs) {
    Level level;
    QuestInfo& description = *level.battle.game.QuestInfo;
    description.questType = GameType::survival;
    auto member = std::make_shared<EntityConfig>("Crud1", 0, "member");
    member->position = {2, 5};
    description.entitiesInGroups.Add(member);
    description.groups.push_back({"group", {"member"}});
    for (const FP place : {95, 145}) {
        level.battle.frame.Shift = place + 5;
        level.mobs->SpawnGroup("group");
        // An unknown group must neither fail nor add a unit. The check below looks at the last
        // unit in the list, which has to be the member just spawned.
        level.mobs->SpawnGroup("nobody");
        level.battle.Step();
        const auto& units = level.battle.frame.CurrentEntities;
        EXPECT_EQ(level.battle.Unit(units[units.Count() - 1]).GetPosition(), FPVector2(2, place));
    }
}

// Triggers are handled in the order of their events. The event of "a" comes first, and while that
// unit is inactive it is neither handled nor dropped, so the trigger of "b" hasn't reached its
// unit after three steps. Once "a" is destroyed, a single step is enough for "b".
TEST(TriggerSystem, AnInactiveUnitHoldsUpThoseBehindIt) {
    Level level;
    std::vector<EntityRef> units;
    for (const char* name : {"a", "b"}) {
        auto trigger = std::make_shared<TimeTriggerData>();
        trigger->id = name;
        trigger->triggerActionType = TriggerActionType::SpawnByEntity;
        auto config = std::make_shared<EntityConfig>("Yeti", 0, name);
        config->AddTrigger(name, trigger);
        units.push_back(level.battle.AddUnit(config, AgentType::Enemy));
        level.battle.frame.Send(TriggerEvent{TriggerHandleEvent::None, units.back()});
    }
    level.battle.Unit(units[0]).ParametersComponent.IsActiveInGame = false;
    level.battle.Step(3);
    EXPECT_EQ(level.battle.Unit(units[1]).SpawnComponent.GetTriggerId(), "");
    level.battle.frame.DestroyEntity(units[0]);
    level.battle.Step();
    EXPECT_EQ(level.battle.Unit(units[1]).SpawnComponent.GetTriggerId(), "b");
}

}  // namespace
}  // namespace battle
