/*
 * Steps behaviour trees by hand and compares which nodes were visited, asked or stopped, and in
 * what order. Scripted actors append each call to one string of the fixture. Step() empties that
 * string, counts the frame up, processes the tree and returns the string, so an expected text like
 * "a -a b" is one whole step. The first tests cover how selectors and sequences pass control on,
 * the later ones targets, sleep, reload times and what survives Save() and Restore() or Write()
 * and Read().
 */
#include "battle/ai/tree/BehaviourTree.h"

#include <gtest/gtest.h>

#include <string>

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "battle/ai/tree/BehaviourTreeRequestSelector.h"
#include "battle/ai/tree/BehaviourTreeSequence.h"
#include "battle/characters/EntityConfig.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// The results of an actor's visits, a letter each; the last one repeats. F fails, S succeeds, R runs on, I is
// interrupted, N does nothing, and Z runs and then sleeps until the third step from now.
struct Script {
    // Needs at least one letter, as Visit() also reads the character after the current one.
    const char* visits;
    // The first step in which RequestInterrupt() returns true.
    int32_t wants = 1000;
    bool yields = true;
};

// Records each call: Visit() as "a ", RequestInterrupt() as "a? ", Stop() as "-a ".
class Actor : public BehaviourTreeNode {
public:
    Actor(GameFrame& frame, std::string& calls, char name, const Script& script)
        : BehaviourTreeNode(frame, {}), calls(calls), name(name), script(script) {}

    void Visit() override {
        calls += {name, ' '};
        const char letter = script.visits[visits];
        // Stays on the last letter once the terminating zero follows. With "FR" the first visit
        // reads F, and each later one reads R.
        if (script.visits[visits + 1] != 0) visits++;
        if (letter == 'F') status = BTStatus::NODE_FAILURE;
        if (letter == 'S') status = BTStatus::NODE_SUCCESS;
        if (letter == 'R' || letter == 'Z') status = BTStatus::NODE_RUNNING;
        if (letter == 'I') status = BTStatus::NODE_INTERRUPTED;
        if (letter == 'Z') Sleep(3);
    }
    void Stop() override { calls += {'-', name, ' '}; }
    bool RequestInterrupt() override {
        calls += {name, '?', ' '};
        // With wants = 2 this is false in step 1 and true from step 2 on.
        return FrameCount >= script.wants;
    }
    bool CanInterrupt() override { return script.yields; }

protected:
    // Adds the position in the script to the node's own state. Name and script are not written, so
    // a tree that reads this has to be built from the same scripts.
    void State(base::Archive& ar) override {
        BehaviourTreeNode::State(ar);
        ar(visits);
    }

private:
    std::string& calls;
    char name;
    Script script;
    int32_t visits = 0;
};

class BehaviourTreeTest : public ::testing::Test {
protected:
    template <class Composite>
    std::unique_ptr<Composite> Make(std::vector<Script> scripts, char name = 'a') {
        BehaviourTreeNode::List children;
        for (const Script& script : scripts)
            children.Add(std::make_unique<Actor>(*frame, calls, name++, script));
        return std::make_unique<Composite>(*frame, EntityRef(), std::move(children));
    }

    std::string Step(BehaviourTree& tree) {
        calls.clear();
        frame->FrameCount++;
        status = tree.Process(*frame);
        // Drops the space after the last call. A step can pass without a call, as with a sleeping
        // root, and pop_back() on an empty string is undefined.
        if (!calls.empty()) calls.pop_back();
        return calls;
    }

    const std::unique_ptr<GameFrame> frame = std::make_unique<GameFrame>();
    std::string calls;
    BTStatus status{};
};

using enum BTStatus;

struct TreeCase {
    std::vector<Script> children;
    std::vector<const char*> steps;
    BTStatus last;
};

TEST_F(BehaviourTreeTest, ASelectorRunsTheFirstThatDoesNotFailUntilAnEarlierOneWantsTheTurn) {
    // In the third case a and b both want the turn from step 2 on. Step 1 lets both fail and
    // leaves c running. In step 2 a is asked first and agrees, so b isn't asked, c is stopped and
    // a runs. In step 3 nobody stands before a, so there is no question.
    const TreeCase cases[] = {
        {{{"F"}, {"F"}}, {"a -a b -b"}, NODE_FAILURE},
        {{{"F"}, {"I"}, {"N"}, {"S"}}, {"a -a b c d -d"}, NODE_SUCCESS},
        // Earlier children are asked in order. The first that wants to run starts in the same step.
        {{{"FR", 2}, {"F", 2}, {"R"}}, {"a -a b -b c", "a? -c a", "a"}, NODE_RUNNING},
        {{{"F"}, {"FS", 2}, {"R"}}, {"a -a b -b c", "a? b? -c b -b"}, NODE_SUCCESS},
        // While a child that doesn't yield is running, no other is asked.
        {{{"F", 2}, {"R", 1000, false}}, {"a -a b", "b"}, NODE_RUNNING},
        // A sleeping child is neither asked nor visited.
        {{{"F", 2}, {"ZR"}, {"R"}},
         {"a -a b", "a? -b a -a -b c", "a? -c a -a -b c", "a? -c a -a b"},
         NODE_RUNNING},
    };
    for (const auto& [children, steps, last] : cases) {
        BehaviourTree tree(Make<BehaviourTreeRequestSelector>(children));
        // The scripts' wants are absolute steps, so each case has to count from 0 again.
        frame->FrameCount = 0;
        for (const char* expected : steps) EXPECT_EQ(Step(tree), expected);
        EXPECT_EQ(status, last);
    }
}

TEST_F(BehaviourTreeTest, ASequenceRunsAllUntilOneFails) {
    // Doing nothing or being interrupted doesn't end a sequence, as the first case shows with b
    // and c. In the last case b sleeps: steps 2 and 3 run a again and stop b without a visit, and
    // step 4 visits it once more.
    const TreeCase cases[] = {
        // A child that succeeds is stopped immediately, and again when the next one starts.
        {{{"S"}, {"N"}, {"I"}, {"RS"}}, {"a -a -a b -b c -c d", "d -d"}, NODE_SUCCESS},
        {{{"S"}, {"F"}, {"S"}}, {"a -a -a b -b"}, NODE_FAILURE},
        {{{"S"}, {"ZS"}}, {"a -a -a b -b", "a -a -a -b", "a -a -a -b", "a -a -a b -b"}, NODE_SUCCESS},
    };
    for (const auto& [children, steps, last] : cases) {
        BehaviourTree tree(Make<BehaviourTreeSequence>(children));
        for (const char* expected : steps) EXPECT_EQ(Step(tree), expected);
        EXPECT_EQ(status, last);
    }
}

TEST_F(BehaviourTreeTest, AfterAStepOnlyWhatRunsIsNotWaiting) {
    auto root = Make<BehaviourTreeSequence>({{"S"}, {"R"}, {"S"}});
    // Taken before the move, as root is null afterwards.
    const auto& children = root->GetNodes();
    BehaviourTree tree(std::move(root));
    Step(tree);
    EXPECT_EQ(children[0]->Status(), NODE_READY);
    EXPECT_EQ(children[1]->Status(), NODE_RUNNING);
    EXPECT_EQ(children[2]->Status(), NODE_READY);
}

struct Aimer : BehaviourTreeNode {
    using BehaviourTreeNode::BehaviourTreeNode;
    using BehaviourTreeNode::TargetUnit;
};

TEST_F(BehaviourTreeTest, ATargetIsGoneAlsoWhenAnotherUnitHasItsSlot) {
    const auto add = [&] {
        return frame->CreateEntity(std::make_shared<EntityConfig>("Goblin1", 0, "id"),
                                   frame->AllegianceData.EnemyController, {});
    };
    auto child = std::make_unique<Aimer>(*frame, EntityRef());
    const Aimer& aimer = *child;
    BehaviourTreeSequence attack(*frame, {}, {std::move(child)});

    const auto target = add();
    attack.SetTarget(target->entity.entityRef);
    EXPECT_EQ(aimer.TargetUnit().get(), target.get());
    // Makes the unit old enough for CleanUp() to free it.
    target->currentFrame = 0;
    frame->CleanUp(GameFrame::cleanUpTime);
    // The new goblin is the same object at the same address, so comparing pointers could not tell
    // it from the lost target.
    EXPECT_EQ(add().get(), target.get());
    EXPECT_FALSE(aimer.TargetUnit());
}

TEST_F(BehaviourTreeTest, ASleepingRootIsLeftAlone) {
    BehaviourTree tree(std::make_unique<Actor>(*frame, calls, 'a', Script{"ZS"}));
    EXPECT_EQ(Step(tree), "a");
    for (int32_t i = 0; i < 2; i++) EXPECT_EQ(Step(tree), "");
    EXPECT_EQ(status, NODE_RUNNING);
    EXPECT_EQ(Step(tree), "a");
    EXPECT_EQ(status, NODE_SUCCESS);
}

TEST_F(BehaviourTreeTest, ASavedTreeGoesOnWithTheSameChildFromItsStart) {
    BehaviourTreeNode::List children;
    children.Add(std::make_unique<Actor>(*frame, calls, 'a', Script{"F"}));
    children.Add(Make<BehaviourTreeSequence>({{"S"}, {"R"}}, 'b'));
    BehaviourTree tree(
        std::make_unique<BehaviourTreeRequestSelector>(*frame, EntityRef(), std::move(children)));
    EXPECT_EQ(Step(tree), "a -a b -b -b c");
    EXPECT_EQ(Step(tree), "a? c");
    calls.clear();
    tree.Save();
    EXPECT_EQ(calls, "-c -c ");
    tree.Restore();
    // The selector still knows its second child, so a is asked but not visited. The sequence below
    // it has forgotten its place and begins with b again.
    EXPECT_EQ(Step(tree), "a? b -b -b c");
}

TEST_F(BehaviourTreeTest, AReloadEndsAStepAfterItsTime) {
    // The first pass comes in step 100 + timeout + 1, so even a timeout of 0 blocks the step of
    // the reload itself. A firstPass of 0 means that no step below 200 passes.
    const struct {
        int32_t timeout, firstPass;
    } cases[] = {{0, 101}, {1, 102}, {32, 133}, {BehaviourTreeNode::never, 0}};
    for (const auto& [timeout, firstPass] : cases) {
        BehaviourTreeNode node(*frame, {});
        EXPECT_TRUE(node.CheckReload());
        node.SetCurrentFrame(100);
        node.ReloadThis(timeout);
        int32_t passed = 0;
        for (int32_t step = 100; step < 200 && passed == 0; step++) {
            node.SetCurrentFrame(step);
            if (node.CheckReload()) passed = step;
        }
        EXPECT_EQ(passed, firstPass);
    }
}

TEST_F(BehaviourTreeTest, AStoredTreeGoesOnWhereItWas) {
    const std::vector<Script> scripts = {{"S"}, {"RS"}, {"RRFS"}, {"R"}, {"R"}, {"R"}, {"R"}};
    BehaviourTree tree(Make<BehaviourTreeSequence>(scripts));
    // Now c has used up both its R, and the next visit reads F. The restored tree can match that
    // if the actors' positions were stored too.
    for (int32_t i = 0; i < 3; i++) Step(tree);
    base::BitStreamWriter writer;
    tree.Write(writer);
    const auto stored = writer.GetSerializedData();

    BehaviourTree restored(Make<BehaviourTreeSequence>(scripts));
    base::BitStreamReader reader(stored);
    restored.Read(reader);
    for (int32_t i = 0; i < 4; i++) {
        const std::string expected = Step(tree);
        // Step() counts the shared frame up for each tree, so this takes it back and lets the
        // restored one see the same step.
        frame->FrameCount--;
        EXPECT_EQ(Step(restored), expected);
    }

    // The offsets of the status, idx and lastIndex in the stored tree.
    for (const size_t place : {size_t(0), stored.size() - 7, stored.size() - 3}) {
        // A fresh copy each time, so that one wrong byte at a time has to be noticed. There are
        // seven children, so 99 is no index of one.
        auto broken = stored;
        broken[place] = 99;
        base::BitStreamReader brokenReader(broken);
        EXPECT_THROW(BehaviourTree(Make<BehaviourTreeSequence>(scripts)).Read(brokenReader),
                     base::StreamError);
    }
}

}  // namespace
}  // namespace battle
