/*
 * Drives a unit's action machine and checks which action runs in each step, which events reach the
 * view and where the unit ends up. Actions made by the frame are pushed through BehaviourSystem or
 * straight into the machine, and then the battle is stepped. A push can change the current action
 * at once, but the view's log and the unit's position are read only after a step. A running freeze
 * that is interrupted waits and resumes, while a running stun gives way to a knockback for good.
 */
#include <gtest/gtest.h>

#include <string>

#include "battle/ai/Arena.h"
#include "battle/ai/actions/MobActionFreeze.h"
#include "battle/ai/actions/MobActionKnockBack.h"
#include "battle/ai/actions/MobActionStun.h"

namespace battle {
namespace {

// Records the events that a unit's view receives.
struct View {
    std::string log;

    // Both handlers are bound to this object's address, so a view must stay where it is while the
    // battle steps.
    explicit View(TestBattle& battle, const EntityRef& unit) {
        battle.game.Subscribe<&View::OnImpulse>(unit, this);
        battle.game.Subscribe<&View::OnAnimator>(unit, this);
    }
    // An impulse other than Stun is logged as a push, so an unexpected knockback event would spoil
    // the log that a stun test compares.
    void OnImpulse(const ApplyImpulseEvent& event) {
        const char* name = event.impulse == AnimImpulse::Stun ? "stun" : "push";
        Note(name, event.flag);
    }
    void OnAnimator(const EnableAnimatorEvent& event) { Note("play", event.enable); }
    void Note(const char* name, bool on) { log += (on ? " +" : " -") + std::string(name); }
    // Empties the log as it returns it, so that each expectation sees just the events since the
    // previous call.
    std::string Take() { return std::exchange(log, {}); }
};

// The order of the members matters: unit and behaviour are initialized from battle, so battle has
// to be declared before them.
struct ActionsTest : ::testing::Test {
    const EntityRef effect{3, 1, EntityTypes::FreezingEffect};
    Arena battle;
    EntityRef unit = battle.AddTarget({0, 0});
    BehaviourSystem& behaviour = *battle.frame.GetSystem<BehaviourSystem>();

    template <class Action, class... Arguments>
    void Push(const Arguments&... arguments) {
        behaviour.PushAction(unit, battle.frame.MakeAction<Action>(unit, arguments...));
    }
};

// A stun or a freeze pushed during a knockback or a stun can be lost: "S.F.." gives SSM, without
// any F. A knockback pushed in the same step as a stun goes first and leaves the stun both its
// steps (KKSSM), whereas a stun that has already run a step doesn't come back (SKKM). With a
// freeze already running, the same pair runs in the order of the pushes: FSSKKF.
TEST(ActionMachineTest, ThePushRulesDecideWhoRuns) {
    // "pushes": F starts a freeze, f ends it, S stuns and K knocks back for two steps, D kills, a dot is a
    // step. "runs": the first letter of the action in each step. The unit's own behaviour is "Main".
    const struct {
        const char *pushes, *runs;
    } cases[] = {
        {"F..f..", "FFFM"},
        {"S.F..", "SSM"},
        {"F.S...", "FSSF"},
        {"F.K...", "FKKF"},
        {"S.K...", "SKKM"},
        {"K.S..", "KKM"},
        {"K.K..", "KKM"},
        // Several actions are pushed in the same step.
        {"FS...", "SSF"},
        {"SF...", "SSM"},
        {"SK.....", "KKSSM"},
        {"KS...", "KKM"},
        {"FKS...", "KKF"},
        {"F.SK.....", "FSSKKF"},
        // The freeze ends while the stun is running.
        {"F.Sf....", "FSSFM"},
        // A death interrupts every other action.
        {"S.D..", "SD-"},
        {"F.D..", "FD-"},
        {"K.D..", "KD-"},
        {"DD..", "D-"},
    };
    const EntityRef effect{3, 1, EntityTypes::FreezingEffect};
    for (const auto& [pushes, runs] : cases) {
        Arena battle;
        GameFrame& frame = battle.frame;
        const EntityRef unit = battle.AddTarget({0, 0});
        BehaviourSystem& behaviour = *frame.GetSystem<BehaviourSystem>();
        std::string ran;
        for (const char* push = pushes; *push; push++) {
            switch (*push) {
                case 'F':
                    behaviour.PushAction(unit, frame.MakeAction<MobActionFreeze>(unit, effect));
                    break;
                case 'f':
                    // The freeze is looked up by the effect it was made with. The cast is
                    // unchecked, so an "f" may only stand where the freeze is still in the
                    // machine. The flag takes effect when the freeze itself runs: in "F.Sf...." it
                    // gets one more step after the stun.
                    static_cast<MobActionFreeze&>(*behaviour.GetAction(unit, effect)).CompleteAction = true;
                    break;
                case 'S':
                    behaviour.PushAction(unit, frame.MakeAction<MobActionStun>(unit, EntityRef(), 2));
                    break;
                case 'K':
                    // Two steps long, over a distance of one unit.
                    behaviour.PushAction(
                        unit, frame.MakeAction<MobActionKnockBack>(unit, FPVector3::Forward, 2, 1));
                    break;
                case 'D':
                    behaviour.PushDeathAction(unit);
                    break;
                default:
                    // The name is read before the step, so a push shows in the very next letter,
                    // and an action that ends during a step still has its letter for it. Once a
                    // dead unit has no action left, a dash is recorded.
                    const auto current = frame.GetActionMachine(unit)->GetCurrentAction();
                    ran += current ? current->Name()[0] : '-';
                    battle.Step();
            }
        }
        EXPECT_EQ(ran, runs) << pushes;
    }
}

// No step is taken here, so only the pushes can make an action leave. Of 102 patients two are
// stopped, which means that the machine holds 100 and that each further push costs one of them.
TEST(ActionMachineTest, TheOldestOfTooManyActionsLeaves) {
    struct Patient : BaseAction {
        Patient(const EntityRef& unit, int32_t& left)
            : BaseAction(RegisteredType::DeathAction, "Patient", unit, 1, false, false), left(left) {}
        void OnStopRunning(GameFrame&) override { left++; }
        // A reference, so that all patients add to the same counter.
        int32_t& left;
    };
    Arena battle;
    const EntityRef unit = battle.AddTarget({0, 0});
    int32_t left = 0;
    for (int32_t i = 0; i < 102; i++) {
        battle.frame.GetActionMachine(unit)->PushAction(battle.frame,
                                                        battle.frame.MakeAction<Patient>(unit, left));
    }
    EXPECT_EQ(left, 2);
}

TEST(ActionMachineTest, AFailingBehaviourIsTriedAgainAtEveryStep) {
    // Static because a local struct can't use the other local variables of its function, and the
    // nodes are created out of the test's reach. It is set to zero below so that a repeated run
    // starts afresh.
    static int32_t visits;
    struct Failing : BehaviourTreeNode {
        using BehaviourTreeNode::BehaviourTreeNode;
        void Visit() override {
            visits++;
            status = BTStatus::NODE_FAILURE;
        }
    };
    visits = 0;
    Arena battle;
    battle.LetUnitsOnly<Failing>();
    battle.AddMob({0, 0});
    // Five steps must give exactly five visits: a failure neither ends the behaviour nor leads to
    // a second try within the same step.
    battle.Step(5);
    EXPECT_EQ(visits, 5);
}

TEST_F(ActionsTest, AStunLastsItsStepsAndTellsTheView) {
    View view(battle, unit);
    // The unit is set walking first, so that IsMoving being false afterwards shows that the stun
    // has stopped it.
    battle.Unit(unit).MoveComponent.SetTargetDestination({0, 0, 9});
    Push<MobActionStun>(effect, 1);
    battle.Step();
    EXPECT_EQ(view.Take(), " +stun -stun");
    EXPECT_FALSE(battle.Unit(unit).MoveComponent.IsMoving);
    EXPECT_EQ(battle.Action(unit).Name(), "Main");

    // The step in which the stun starts counts as its first. With three steps the start is seen in
    // the first and the end in the third; with one step, as above, both fall into the same step.
    Push<MobActionStun>(effect, 3);
    battle.Step(2);
    EXPECT_EQ(view.Take(), " +stun");
    battle.Step();
    EXPECT_EQ(view.Take(), " -stun");
}

// An interrupted freeze gives the animation back before the stun begins, hence +play ahead of
// +stun. It switches the animation off again only in the step after the stun, when it runs once
// more.
TEST_F(ActionsTest, AFreezeStopsTheAnimationWhenAStunIsOver) {
    View view(battle, unit);
    Push<MobActionFreeze>(effect);
    battle.Step();
    EXPECT_EQ(view.Take(), " -play");
    Push<MobActionStun>(EntityRef(), 1);
    battle.Step();
    EXPECT_EQ(view.Take(), " +play +stun -stun");
    battle.Step();
    EXPECT_EQ(view.Take(), " -play");
    static_cast<MobActionFreeze&>(*behaviour.GetAction(unit, effect)).CompleteAction = true;
    battle.Step();
    EXPECT_EQ(view.Take(), " +play");
}

TEST_F(ActionsTest, AKnockBackMovesInEqualStepsAndTurnsToItsSource) {
    // Fast enough for the turn to be finished within the nine steps of the test.
    battle.Unit(unit).MoveComponent.rotateSpeed = 10000;
    // Four units in eight steps make half a unit a step. The ninth step below must add nothing.
    Push<MobActionKnockBack>(FPVector3::Right, 8, 4);
    for (int32_t step = 1; step <= 8; step++) {
        battle.Step();
        EXPECT_EQ(battle.Unit(unit).TransformComponent.position, FPVector3(FP(step) / 2, 0, 0));
    }
    battle.Step();
    EXPECT_EQ(battle.Unit(unit).TransformComponent.position, FPVector3(4, 0, 0));
    // The push goes to the right, so its source is on the left, and the unit ends up facing along
    // negative X.
    EXPECT_LT(battle.Unit(unit).GetForward().X, FP(-0.99));
}

TEST_F(ActionsTest, OneAsksForTheActionByItsName) {
    EXPECT_TRUE(behaviour.IsCurrentAction(unit, "Main"));
    EXPECT_FALSE(behaviour.IsCurrentAction(unit, "Stun"));
    // For a unit that is gone, every action counts as the current one.
    EXPECT_TRUE(behaviour.IsCurrentAction(EntityRef(), "Stun"));
}

// The damage comes after the first of four flight steps. After the third the unit has no health
// left but still flies, and the fourth makes Death the current action. The unit stays among the
// entities for one more step. PushDeathAction, by contrast, cuts a knockback short, as the table
// of push rules shows.
TEST_F(ActionsTest, AUnitKilledInFlightDiesWhenItLands) {
    Push<MobActionKnockBack>(FPVector3::Right, 4, 4);
    battle.Step();
    battle.frame.GetSystem<DamageSystem>()->SendDamage(unit, unit, 1000, DamageType::Normal);
    battle.Step(2);
    EXPECT_TRUE(battle.Unit(unit).HealthComponent.IsDead());
    EXPECT_EQ(battle.Action(unit).Name(), "Knockback");
    battle.Step();
    EXPECT_EQ(battle.Action(unit).Name(), "Death");
    EXPECT_TRUE(battle.frame.CurrentEntities.Contains(unit));
    battle.Step();
    EXPECT_FALSE(battle.frame.CurrentEntities.Contains(unit));
}

}  // namespace
}  // namespace battle
