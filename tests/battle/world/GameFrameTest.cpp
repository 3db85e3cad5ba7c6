/*
 * Follows units through a frame: they are created in a slot, join the searchable lists at the next
 * step, are queued for removal and have their slot freed much later. In between, the tests check
 * who finds a unit, which events reach it and what an outdated reference still gives. Each test
 * steps a small battle by hand, since much of what the frame reports changes only with a step. The
 * rest covers full pools, dead heroes, projectiles and a disposed frame.
 */
#include "battle/world/GameFrame.h"

#include "battle/TestBattle.h"
#include "battle/combat/StartBuffSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/Entities.h"

namespace battle {
namespace {

// Records the events that are sent to a unit and to the battle.
struct Listener {
    // One letter for each event, in the order of arrival, so a test can compare order and number
    // at once.
    std::string heard;
    void OnPause(const GamePauseEvent&) { heard += 'p'; }
    void OnHit(const ReviveEvent&) { heard += 'r'; }
    void OnBody(const SetBodyActiveEvent&) { heard += 'b'; }
    void OnComplete(const GameCompleteEvent&) { heard += 'c'; }
};

// Counts the two ends of a unit separately: destroyed rises when its removal is requested, cleaned
// when its slot is freed.
struct Cleaner : IEcsSystem, IEcsEntityCleanUpSystem, IEcsEntityDestroySystem {
    int32_t cleaned = 0;
    int32_t destroyed = 0;
    void OnEntityCleanUp(const EntityRef&) override { cleaned++; }
    void OnEntityDestroy(const EntityRef&) override { destroyed++; }
};

class GameFrameTest : public testing::Test {
protected:
    static std::shared_ptr<EntityConfig> Config(std::string_view name = "Goblin1") {
        return std::make_shared<EntityConfig>(name, 0, name);
    }
    EntityRef Create(const std::shared_ptr<EntityConfig>& config, const AgentController& side,
                     const FPVector2& offset = {}) {
        // The result is used without a check, so a slot has to be free. Tests of a full frame call
        // CreateEntity() themselves.
        return frame.CreateEntity(config, side, offset)->entity.entityRef;
    }
    EntityRef CreateMob() { return Create(Config(), enemy); }

    // The order of these members matters: the battle is built with the cleaner, and the references
    // below point into the battle.
    std::shared_ptr<Cleaner> cleaner = std::make_shared<Cleaner>();
    TestBattle battle{{cleaner}};
    GameFrame& frame = battle.frame;
    const AgentController& player = frame.AllegianceData.PlayerController;
    const AgentController& enemy = frame.AllegianceData.EnemyController;
};

TEST_F(GameFrameTest, AUnitJoinsAtTheMergeAndIsFreedLongAfterItsLast) {
    const EntityRef first = CreateMob();
    // Versions start at 1, because a reference with version 0 is invalid.
    EXPECT_EQ(first, (EntityRef{0, 1, EntityTypes::GameEntity}));
    // Until the next step a new unit has a configuration but can't be found by a search.
    EXPECT_EQ(frame.SearchEntities(AgentType::Player, AllegianceType::Enemy).Count(), 0);
    EXPECT_TRUE(frame.GetConfig(first));
    battle.Step();
    EXPECT_EQ(frame.SearchEntities(AgentType::Player, AllegianceType::Enemy).Count(), 1);

    battle.Step();
    frame.DestroyEntity(first);
    frame.DestroyEntity(first);
    // The second request adds nothing to the queue, but the systems are told of both.
    EXPECT_EQ(frame.EntityToDestroy.Count(), 1);
    EXPECT_EQ(cleaner->destroyed, 2);
    battle.Step();
    EXPECT_EQ(frame.CurrentEntities.Count(), 0);

    // One step has passed since the removal, and cleanUpTime - 1 more don't free the slot yet. It
    // takes cleanUpTime + 1 steps in total, which the other tests rely on.
    battle.Step(GameFrame::cleanUpTime - 1);
    EXPECT_TRUE(frame.GetConfig(first));
    EXPECT_EQ(cleaner->cleaned, 0);
    battle.Step();
    EXPECT_FALSE(frame.GetConfig(first));
    EXPECT_EQ(cleaner->cleaned, 1);

    const EntityRef second = CreateMob();
    EXPECT_EQ(second, (EntityRef{0, 2, EntityTypes::GameEntity}));
    // GetGameEntity() goes by the index alone and returns the new unit. GetManagedData() compares
    // the version too and refuses the old reference.
    EXPECT_EQ(frame.GetGameEntity(first)->entity.entityRef, second) << "an old reference finds the slot";
    EXPECT_FALSE(frame.GetManagedData(first));

    // A removed unit must not be queued again, because a snapshot of the queue couldn't refer to it.
    frame.DestroyEntity(first);
    EXPECT_EQ(frame.EntityToDestroy.Count(), 0);
    EXPECT_EQ(cleaner->destroyed, 2);
}

TEST_F(GameFrameTest, AUnitThatLivesForNoStepIsFreedToo) {
    frame.DestroyEntity(CreateMob());
    // The unit was removed before it had joined the current entities. Its slot is freed after the
    // same cleanUpTime + 1 steps.
    battle.Step(GameFrame::cleanUpTime);
    EXPECT_EQ(cleaner->cleaned, 0);
    battle.Step();
    EXPECT_EQ(cleaner->cleaned, 1);
    EXPECT_EQ(frame.CurrentEntities.Count(), 0);
}

TEST_F(GameFrameTest, TakesTheLowestFreeSlotAndRefusesWhatDoesNotFit) {
    for (int32_t i = 0; i < EntityMaxCount; i++) EXPECT_EQ(CreateMob().index, i);
    EXPECT_FALSE(frame.CreateEntity(Config(), enemy, {}));
    // A refused resurrection must not leave an entry behind in Heroes.
    EXPECT_FALSE(frame.ResurrectHero(Config("Knight"), 1, true));
    EXPECT_EQ(frame.Heroes.Count(), 0);
    battle.Step();
    // The higher slot is given up first, so getting 3 before 7 shows that the lowest free slot is
    // taken, not the one that was freed last or first.
    frame.DestroyEntity(frame.CurrentEntities[7]);
    frame.DestroyEntity(frame.CurrentEntities[3]);
    battle.Step(GameFrame::cleanUpTime + 1);
    EXPECT_EQ(CreateMob().index, 3);
    EXPECT_EQ(CreateMob().index, 7);

    for (int32_t i = 0; i < BubbleEffectMaxCount; i++) EXPECT_TRUE(frame.CreateEffect<BubbleEffect>());
    EXPECT_FALSE(frame.CreateEffect<BubbleEffect>());
    // Asking a pool for a slot outside its range throws, whereas GetEntity() answers an unknown
    // kind with nothing.
    EXPECT_THROW(frame.Entities.Entity(-1), std::out_of_range);
    EXPECT_THROW(frame.Entities.Entity(EntityMaxCount), std::out_of_range);
    for (int32_t kind : {0, 4, 99, 1000}) EXPECT_FALSE(frame.GetEntity({0, 1, EntityTypes{kind}})) << kind;
    // No such effect was created here. The type selects the pool and the index the slot, and
    // neither use nor version is checked.
    EXPECT_EQ(frame.GetEntity({5, 1, EntityTypes::KnockBackEffect}).get(),
              &frame.Entities.KnockbackEffect(5).entity);
}

TEST_F(GameFrameTest, UnitsJoinTheListsOfTheirSideAndKind) {
    const struct {
        const char* name;
        const AgentController& side;
        // The one list that has to contain the unit, or nullptr if none of the four may.
        const FastList<EntityRef>* list;
    } cases[] = {
        {"Knight", player, &frame.Heroes},
        {"Archer", enemy, &frame.Enemies},
        {"GoldRunner", player, nullptr},
        {"GoldRunner", player, nullptr},
        {"GoldHero", enemy, nullptr},
        {"Goblin1", enemy, nullptr},
        {"Knight", frame.AllegianceData.NeutralAgentController, nullptr},
    };
    for (const auto& [name, side, list] : cases) {
        const EntityRef ref = Create(Config(name), side);
        for (const auto* other : {&frame.Heroes, &frame.Enemies, &frame.Pets, &frame.EnemyPets})
            EXPECT_EQ(other->Contains(ref), other == list) << name;
    }
    // Slots are handed out in the order of the cases, so 2 is the first "GoldRunner" of the
    // player. The second one, in slot 3, doesn't replace it.
    EXPECT_EQ(frame.GoldHero.index, 2) << "the first carrier counts";
    EXPECT_EQ(frame.EnemyGoldHero.index, 4);
}

TEST_F(GameFrameTest, AConfigurationRemembersItsFirstPlace) {
    const auto config = Config();
    config->position = {3, 5};
    Create(config, enemy, {1, 0});
    EXPECT_EQ(config->squadPosition, FPVector2(3, 5));
    // The offset is added to the position, (3, 5) + (1, 0) = (4, 5), while squadPosition keeps the
    // place from before.
    EXPECT_EQ(config->position, FPVector2(4, 5));
    // The second unit starts from squadPosition again. Starting from the changed position would
    // put it at (4, 5), and offsets would add up with each use.
    EXPECT_EQ(battle.Unit(Create(config, enemy)).GetPosition(), FPVector2(3, 5));
}

TEST_F(GameFrameTest, ADeadHeroComesBackBesideItsSquad) {
    const auto carrier = Config("GoldRunner"), knight = Config("Knight");
    knight->position = {1, 2};
    const EntityRef gold = Create(carrier, player), hero = Create(knight, player);
    // The carrier is the anchor of the squad, so moving it to Z 50 moves the place where the hero
    // returns.
    battle.Unit(gold).TransformComponent.Initialize({0, 0, 50});
    battle.Step();
    frame.DestroyEntity(hero);
    // The carrier is still alive, but it isn't in Heroes and doesn't count here. The answer
    // changes with the request, without a step.
    EXPECT_TRUE(frame.IsHeroesDied());
    EXPECT_EQ(frame.diedHeroes[0], knight);

    EXPECT_TRUE(frame.ResurrectHero(knight, 5, true));
    const GameEntity& back = battle.Unit(frame.Heroes[0]);
    // The place in the squad is added to the anchor: (1, 2) + (0, 50) = (1, 52).
    EXPECT_EQ(back.GetPosition(), FPVector2(1, 52));
    // Five times the maximum was asked for, but SetHealth() stops at three times.
    EXPECT_EQ(back.HealthComponent.healthAmountNext, back.HealthComponent.MaxHealthAmount * 3);
    EXPECT_TRUE(back.ParametersComponent.shield && back.ParametersComponent.resurrected);

    frame.GoldHero = {};
    EXPECT_EQ(frame.SquadPosition(), FPVector3(0, 0, 50)) << "the last anchor stays";
}

TEST_F(GameFrameTest, SearchesByTheAttitudeOfTheCandidates) {
    const EntityRef knight = Create(Config("Knight"), player), goblin = CreateMob();
    const EntityRef rock = Create(Config("Rock"), frame.AllegianceData.NeutralAgentController);
    const EntityRef hidden = CreateMob();
    // This mob would turn up wherever the goblin does, so its absence from the results below shows
    // that units which can't be attacked are skipped.
    battle.Unit(hidden).ParametersComponent.IsAttackable = false;
    battle.Step();

    using enum AllegianceType;
    const struct {
        AgentType side;
        AllegianceType attitude;
        std::vector<EntityRef> found;
    } cases[] = {
        {AgentType::Player, Friendly, {knight}},
        {AgentType::Player, Enemy, {goblin}},
        {AgentType::Player, Neutral, {rock}},
        {AgentType::Player, All, {knight, goblin, rock}},
        {AgentType::Enemy, Enemy, {knight}},
        {AgentType::Neutral, Enemy, {}},
        {AgentType::Neutral, Neutral, {knight, goblin, rock}},
    };
    // The found units are compared in order, which is that of their creation.
    for (const auto& [side, attitude, found] : cases)
        EXPECT_EQ(frame.SearchEntities(side, attitude).ToArray(), found)
            << int32_t(side) << " " << int32_t(attitude);
    EXPECT_TRUE(frame.HasActiveEnemy(knight));
    EXPECT_FALSE(frame.HasActiveEnemy(rock));

    // A search returns a reference to a list that the frame keeps for this side and attitude.
    // Whoever changes it changes it for later callers, until the next step has it filled anew.
    auto& enemies = frame.SearchEntities(knight, Enemy);
    enemies.Clear();
    EXPECT_EQ(frame.SearchEntities(AgentType::Player, Friendly).Count(), 1);
    EXPECT_EQ(&frame.SearchEntities(AgentType::Player, Enemy), &enemies);
    EXPECT_EQ(enemies.Count(), 0) << "all callers share the list";
    battle.Step();
    EXPECT_EQ(frame.SearchEntities(AgentType::Player, Enemy).Count(), 1);
}

TEST_F(GameFrameTest, EventsReachTheVeryUnitUntilItIsFreed) {
    Listener listener;
    const EntityRef unit = CreateMob();
    battle.Step();
    frame.Subscribe<&Listener::OnBody>(unit, &listener);
    frame.Subscribe<&Listener::OnHit>(unit, &listener);
    frame.Subscribe<&Listener::OnPause>(unit, &listener);
    frame.Mediator.Subscribe<&Listener::OnPause>(&listener);
    // The events arrive in the order of the arguments, not in that of the subscriptions, hence
    // "rb".
    frame.Send(unit, ReviveEvent{}, SetBodyActiveEvent{true});
    // Neither a wrong version nor another type with the same index and version may reach the unit.
    frame.Send(EntityRef{unit.index, unit.version + 1, unit.entityType}, ReviveEvent{});
    frame.Send(EntityRef{0, 1, EntityTypes::ShieldEffect}, ReviveEvent{});
    // A broadcast is heard twice, once through the unit and once through the mediator of the
    // battle.
    frame.Broadcast(GamePauseEvent{true});
    EXPECT_EQ(std::exchange(listener.heard, ""), "rbpp");

    frame.DestroyEntity(unit);
    battle.Step();
    // The unit has left the current entities, so the broadcast passes it by and the single "p"
    // comes from the mediator. A direct event still arrives, because the slot isn't freed.
    frame.Send(unit, ReviveEvent{});
    frame.Broadcast(GamePauseEvent{true});
    EXPECT_EQ(std::exchange(listener.heard, ""), "rp") << "gone from the battle, but not freed yet";
    battle.Step(GameFrame::cleanUpTime);
    const EntityRef next = CreateMob();
    EXPECT_EQ(next.index, unit.index);
    // The subscriptions ended with the old unit. Its successor in the slot must not inherit them,
    // and the old reference leads nowhere.
    frame.Send(unit, ReviveEvent{});
    frame.Send(next, ReviveEvent{});
    EXPECT_EQ(listener.heard, "");
}

TEST_F(GameFrameTest, EveryUnitHearsThatTheBattleIsOver) {
    Listener units, all;
    for (int32_t i = 0; i < 2; i++) frame.Subscribe<&Listener::OnComplete>(CreateMob(), &units);
    frame.Mediator.Subscribe<&Listener::OnComplete>(&all);
    battle.Step();
    frame.CompleteGame();
    // Both units have the same listener, which therefore hears the end twice.
    EXPECT_EQ(units.heard, "cc");
    EXPECT_EQ(all.heard, "c");
}

TEST_F(GameFrameTest, ADisposedFrameGivesNothing) {
    const EntityRef unit = CreateMob();
    battle.game.Destroy();
    EXPECT_TRUE(frame.Disposed());
    // Destroying the game has already disposed of the frame. Disposing again and cleaning up
    // afterwards must do no harm.
    frame.Dispose();
    frame.CleanUp(1000);
    EXPECT_FALSE(frame.GetGameEntity(unit));
    EXPECT_FALSE(frame.GetEntity(unit));
    EXPECT_FALSE(frame.GetConfig(unit));
    EXPECT_FALSE(frame.CreateEntity(Config(), enemy, {}));
    EXPECT_FALSE(frame.CreateEffect<BubbleEffect>());
    EXPECT_FALSE(frame.CreateHomingProjectile({}, 1, {}));
}

TEST_F(GameFrameTest, ProjectilesAreMeasuredForTheirTarget) {
    DamageBlock block;
    block.targetRef = CreateMob();
    TransformComponent& target = battle.Unit(block.targetRef).TransformComponent;
    target = TransformComponent({0, 0, 8}, {}, 4, 2);
    const auto arrow = frame.CreateHomingProjectile({0, 0, 0}, 64, block);
    // Speeds are divided by 32 here too: 64 / 32 = 2.
    EXPECT_EQ(arrow->speedPerFrame, 2);
    // The radius is stored squared, 4 * 4 = 16, so that distances can be compared without a square
    // root.
    EXPECT_EQ(arrow->fastRadius, 16);
    EXPECT_EQ(arrow->targetHeight, 2);
    // As in old battles, the speed is computed from Z instead of the height: |2 - 5| over a distance of 3.
    EXPECT_EQ(frame.CreateHomingProjectile({0, 0, 5}, 64, block)->linearHeightSpeed, FP(1) / FP(32));
    // Projectile and target are at the same place. The distance of 0 must not be divided by.
    EXPECT_EQ(frame.CreateHomingProjectile({0, 0, 8}, 64, block)->linearHeightSpeed, 0);
    const auto still = frame.CreateHomingProjectile({0, 0, 0}, 0, block);
    EXPECT_EQ(still->speedPerFrame, 0);
    EXPECT_EQ(still->linearHeightSpeed, 0);
    EXPECT_EQ(frame.CreatePositionalProjectile({}, {1, 0, 0}, 64, block, 3)->speedPerFrame, 2);
}

}  // namespace
}  // namespace battle
