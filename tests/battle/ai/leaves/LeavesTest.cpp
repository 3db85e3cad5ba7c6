/*
 * Runs single leaves of a behaviour tree and checks their status, the targets they find and the
 * reloads they start. Single wraps a leaf in a sequence, because that is where the results arrive:
 * scan leaves set its target, and reload leaves start its reload time. The battle doesn't know the
 * tree, so Visit first steps the battle and then processes the tree itself. Singles may share an
 * Arena, in which case a visit to one moves time on for the others, and their leaves keep state
 * between visits.
 */
#include <gtest/gtest.h>

#include "battle/ai/Arena.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/ScanLeaves.h"
#include "battle/ai/tree/BehaviourTree.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"

namespace battle {
namespace {

// A behaviour tree with a single leaf, for a mob at the origin that looks toward the heroes.
template <class Leaf>
class Single {
public:
    template <class... Arguments>
    explicit Single(Arena& battle, const TestBattle::Values& values, Arguments... arguments)
        : battle(battle), unit(battle.AddTarget({0, 0}, AgentType::Enemy, values)) {
        // Sets the next rotation together with the current one, so that both look toward negative
        // Z, where most of the heroes are placed.
        battle.Unit(unit).TransformComponent.rotation = battle.Unit(unit).TransformComponent.rotationNext =
            FPQuaternion::LookRotation(FPVector3::Back);
        auto made = std::make_unique<Leaf>(battle.frame, unit, arguments...);
        // The plain pointers are taken before ownership moves on: the sequence gets the leaf, and
        // the tree gets the sequence.
        leaf = made.get();
        auto root = std::make_unique<BehaviourTreeSequence>(battle.frame, unit,
                                                            BehaviourTreeNode::List(std::move(made)));
        sequence = root.get();
        tree = std::make_unique<BehaviourTree>(std::move(root));
    }

    // The step comes first because a leaf may search only once a step, so a second visit in the
    // same step could miss a change.
    BTStatus Visit() {
        battle.Step();
        return tree->Process(battle.frame);
    }
    // Visits the leaf and returns the target of its sequence.
    EntityRef Find() {
        // Success and a valid target must go together, so a leaf that fails may not leave an
        // earlier target behind.
        const bool found = Visit() == BTStatus::NODE_SUCCESS;
        EXPECT_EQ(found, sequence->GetTarget().IsValid());
        return sequence->GetTarget();
    }

    Arena& battle;
    EntityRef unit;
    // Points into the tree, as sequence does, and is valid only as long as the tree lives.
    Leaf* leaf;
    BehaviourTreeSequence* sequence;
    std::unique_ptr<BehaviourTree> tree;
};

// Z is here what the second coordinate is in AddTarget: {0, 0, -4} is the same place as {0, -4}
// there.
void Move(Arena& battle, const EntityRef& unit, const FPVector3& place) {
    battle.Unit(unit).TransformComponent.Initialize(place);
}

TEST(ScanLeavesTest, EachKeepsItsTargetByItsOwnRule) {
    // An empty reference, which equals the target of a sequence that has none.
    const EntityRef nobody;
    Arena battle;
    const EntityRef first = battle.AddTarget({0, -4});
    Single<AI_ScanEnemy> ahead(battle, {}, FP(5), FP::Rad_90);
    Single<AI_ScanNewTarget> anew(battle, {}, FP(5), FP::Rad_90);
    Single<AI_ScanEnemyInRadius> around(battle, {}, FP(5));
    Single<AI_ScanEnemyCustomRadius> ring(battle, {}, FP(2), FP(5));
    Single<AI_ScanEnemy> behind(battle, {{Parameter::forward_direction, Value(-1)}}, FP(5), FP::Rad_45);
    // The rows build on each other, since a leaf may hold on to its target. At 4 behind the mob,
    // ahead keeps the hero because it is within 5, while anew searches afresh and loses it. At 9,
    // around and ring keep it although their radius is 5. A hero that can't be attacked is dropped
    // by all, so in the last row ring has to search again, and 1.5 is less than its inner radius
    // of 2.
    const struct {
        FPVector3 place;
        bool attackable, ahead, anew, around, ring, behind;
    } cases[] = {
        {{0, 0, -4}, true, true, true, true, true, false},
        // The hero stands behind the mob, but near it.
        {{0, 0, 4}, true, true, false, true, true, true},
        {{0, 0, 9}, true, false, false, true, true, false},
        {{0, 0, -4}, false, false, false, false, false, false},
        {{0, 0, FP(-1.5f)}, true, true, true, true, false, false},
    };
    for (const auto& row : cases) {
        Move(battle, first, row.place);
        battle.Unit(first).ParametersComponent.IsAttackable = row.attackable;
        EXPECT_EQ(ahead.Find(), row.ahead ? first : nobody) << row.place.Z.ToString();
        EXPECT_EQ(anew.Find(), row.anew ? first : nobody) << row.place.Z.ToString();
        EXPECT_EQ(around.Find(), row.around ? first : nobody) << row.place.Z.ToString();
        EXPECT_EQ(ring.Find(), row.ring ? first : nobody) << row.place.Z.ToString();
        EXPECT_EQ(behind.Find(), row.behind ? first : nobody) << row.place.Z.ToString();
    }
}

TEST(ScanLeavesTest, WhoWaitsRunsUntilSomebodyComes) {
    Arena battle;
    Single<AI_ScanEnemyAndWait> leaf(battle, {}, FP(5), FP::Rad_90);
    // RUNNING makes the sequence wait at this leaf, where a failure would end it.
    for (int32_t i = 0; i < 3; i++) EXPECT_EQ(leaf.Visit(), BTStatus::NODE_RUNNING);
    const EntityRef hero = battle.AddTarget({0, -4});
    EXPECT_EQ(leaf.Find(), hero);
}

TEST(ScanLeavesTest, ABossTakesAllInTurn) {
    struct Sounds {
        int32_t count = 0, music = 0;
        // Another sound adds 100, so a count of 1 proves that Unit_Appear was played once and
        // nothing else was.
        void OnSound(const PlaySoundPresetEvent& event) { count += event.id == "Unit_Appear" ? 1 : 100; }
        void OnMusic(const AppearMusicEvent&) { music++; }
    } sounds;
    Arena battle;
    Single<AI_BossScanEnemy> boss(battle, {}, FP(2), FP(6));
    battle.game.Subscribe<&Sounds::OnSound>(boss.unit, &sounds);
    battle.game.Subscribe<&Sounds::OnMusic>(boss.unit, &sounds);
    EXPECT_EQ(boss.Visit(), BTStatus::NODE_FAILURE);
    // At distances of 3, 4 and 5 these stand between the bounds of 2 and 6, the last one behind
    // the boss. The units added next, at 1 and 7, must be left out.
    const EntityRef heroes[] = {battle.AddTarget({0, -3}), battle.AddTarget({0, -4}),
                                battle.AddTarget({0, 5})};
    battle.AddTarget({0, -1});
    const EntityRef distant = battle.AddTarget({0, -7});
    // The second round shows that the boss starts over with the first hero after the last, and the
    // sound count below that it doesn't announce itself again.
    for (int32_t round = 0; round < 2; round++) {
        for (const EntityRef& hero : heroes) EXPECT_EQ(boss.Find(), hero);
    }
    EXPECT_EQ(sounds.count, 1);
    boss.leaf->RestoreVisual();
    EXPECT_EQ(sounds.music, 1);

    for (const EntityRef& hero : heroes) Move(battle, hero, {0, 0, 20});
    EXPECT_EQ(boss.Visit(), BTStatus::NODE_FAILURE);
    EXPECT_TRUE(boss.leaf->HasManyTargets());
    // The boss searches only once a step.
    Move(battle, distant, {0, 0, -5});
    EXPECT_FALSE(boss.leaf->HasEnemy());
    // Find makes a step first, which allows a new search.
    EXPECT_EQ(boss.Find(), distant);
}

// Returns which of the first six visits started the sequence's reload time.
template <class Leaf>
std::vector<int32_t> Reloads(Single<Leaf>& single) {
    std::vector<int32_t> reloads;
    for (int32_t visit = 1; visit <= 6; visit++) {
        EXPECT_EQ(single.Visit(), BTStatus::NODE_SUCCESS);
        // False means that the reload is running. This must be asked right after the visit,
        // because a reload is over by the next one: AI_ReloadOnce yields just {1}.
        if (!single.sequence->CheckReload()) reloads.push_back(visit);
    }
    return reloads;
}

TEST(ReloadLeavesTest, EachStartsTheReloadAtItsOwnVisits) {
    using Visits = std::vector<int32_t>;
    Arena battle;
    Single<AI_Reload> always(battle, {}, 0);
    EXPECT_EQ(Reloads(always), Visits({1, 2, 3, 4, 5, 6}));
    Single<AI_ReloadOnce> once(battle, {}, 0);
    EXPECT_EQ(Reloads(once), Visits({1}));
    // Restart lets the leaf reload once more, again at its first visit.
    once.leaf->Restart();
    EXPECT_EQ(Reloads(once), Visits({1}));
    // The reload starts one visit earlier than the last argument says: 3 gives every second visit,
    // and 2 gives each visit.
    Single<AI_Count> second(battle, {}, 0, 3);
    EXPECT_EQ(Reloads(second), Visits({2, 4, 6}));
    Single<AI_Count> first(battle, {}, 0, 2);
    EXPECT_EQ(Reloads(first), Visits({1, 2, 3, 4, 5, 6}));
}

}  // namespace
}  // namespace battle
