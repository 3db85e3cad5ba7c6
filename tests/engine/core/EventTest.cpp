/*
 * Checks how events keep, call and drop their handlers, and how a Ref behaves once its object is
 * gone. Handlers belong to an owner or to none; when an owner dies, its handlers go with it and
 * nobody has to unsubscribe. Most tests let small objects write what they hear into a string, so
 * the string shows both the order of calls and the calls that were left out. The harder cases
 * change the list or destroy owners while the event is being raised.
 */
#include "engine/core/Event.h"

#include <gtest/gtest.h>

#include <memory>
#include <stdexcept>
#include <string>

#include "Allocations.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"

namespace engine {
namespace {

// Deriving from Object is what lets an event notice the end of its owner. The string is only
// referred to and must outlive the hearer.
struct Hearer : Object {
    Hearer(std::string& log, char name) : log(log), name(name) {}
    void Hear(int value) { log += name + std::to_string(value) + ' '; }

    std::string& log;
    char name;
};

// An interface that isn't an Object itself.
struct Named {
    virtual ~Named() = default;
};
struct Implementation : Object, Named {};

TEST(EventTest, CallsInOrderOfSubscriptionAndRemovesTheLastEqualOne) {
    std::string log;
    Hearer a(log, 'a'), b(log, 'b');
    Event<int> event;
    event.Add<&Hearer::Hear>(&a);
    event.Add<&Hearer::Hear>(&b);
    event.Add<&Hearer::Hear>(&a);
    event(1);
    // Takes out the second subscription of "a", so "a" is still called before "b".
    event.Remove<&Hearer::Hear>(&a);
    event(2);
    EXPECT_EQ(log, "a1 b1 a1 a2 b2 ");
}

TEST(EventTest, IsMadeOfAnOwnerAndAFunction) {
    std::string log;
    Hearer a(log, 'a');
    const auto call = [](const Event<int>& event) { event(3); };
    call({&a, [&](int value) { a.Hear(value + 1); }});
    EXPECT_EQ(log, "a4 ");
}

// Events of the game outlive the screens that subscribe to them.
TEST(EventTest, LetsGoOfHandlersWhoseOwnersAreGone) {
    std::string log;
    Hearer stays(log, 'a');
    Event<int> event;
    event.Add<&Hearer::Hear>(&stays);
    const auto held = std::make_shared<int>();
    for (int i = 0; i < 1000; ++i) {
        const Hearer passing(log, 'b');
        // Every handler holds a share of "held", and its owner dies at the end of the same pass. A
        // low count afterwards means that dead handlers are released while others are added,
        // without any raise.
        event.Add(&passing, [held](int) {});
    }
    EXPECT_LT(held.use_count(), 10);
}

// Thousands of views may listen to one event, so subscribing must not copy the list.
TEST(EventTest, ManySubscriptionsAreNoMoreWorkThanFew) {
    std::string log;
    Hearer a(log, 'a');
    Event<int> event;
    const int64_t before = Allocations::Now().count;
    for (int i = 0; i < 3000; ++i) event.Add<&Hearer::Hear>(&a);
    for (int i = 0; i < 2999; ++i) event.Remove<&Hearer::Hear>(&a);
    // Copying the list for each subscription would take thousands of allocations; a list that
    // grows in larger and larger steps takes a few dozen at most.
    EXPECT_LT(Allocations::Now().count - before, 100);
    event(1);
    EXPECT_EQ(log, "a1 ");
}

TEST(EventTest, KnowsAHandlerThroughBaseAndDerivedClass) {
    // Named comes first, so the Hearer inside lies at another address than the Loud object. Both
    // must still count as the same owner.
    struct Loud : Named, Hearer {
        using Hearer::Hearer;
    };
    std::string log;
    Loud loud(log, 'l');
    Event<int> event;
    event.Add<&Hearer::Hear>(&loud);
    event.Remove<&Hearer::Hear>(static_cast<Hearer*>(&loud));
    EXPECT_FALSE(event);
}

TEST(EventTest, SkipsHandlersWhoseOwnerDiesDuringTheRaiseAndHearsNewOnesOnlyNextTime) {
    std::string log;
    Event<int> event;
    auto doomed = std::make_unique<Hearer>(log, 'd');
    Hearer late(log, 'l');
    // A handler without an owner stays until it is removed. This one destroys the owner of the
    // next handler before that one's turn.
    const auto first = event.Add(nullptr, [&](int) {
        doomed.reset();
        event.Add<&Hearer::Hear>(&late);
    });
    event.Add<&Hearer::Hear>(doomed.get());
    event(1);
    EXPECT_EQ(log, "");
    // Otherwise the next raise would subscribe "late" a second time.
    event.Remove(first);
    event(2);
    EXPECT_EQ(log, "l2 ");
}

TEST(EventTest, IsAFieldThatTellsWhetherItIsSet) {
    std::string log;
    Event<int> field, other;
    EXPECT_FALSE(field);
    {
        Hearer a(log, 'a');
        other.Add<&Hearer::Hear>(&a);
        // Copies the handlers, so the changes to "other" below don't touch "field".
        field = other;
        other.Set(nullptr, [](int) {});
        other.Clear();
        EXPECT_TRUE(field);
        EXPECT_FALSE(other);
    }
    EXPECT_FALSE(field) << "its only owner is gone";
}

TEST(EventTest, AnExceptionLeavesTheRaise) {
    std::string log;
    Hearer after(log, 'a');
    Event<int> event;
    // A plain Event passes the exception on to whoever raised it, and the handlers behind it
    // aren't called.
    event.Add(nullptr, [](int) { throw std::runtime_error("no"); });
    event.Add<&Hearer::Hear>(&after);
    EXPECT_THROW(event(1), std::runtime_error);
    EXPECT_EQ(log, "");
}

// The first handler changes the list and raises the event again before it fails.
TEST(EventTest, AGuardedRaiseReachesAllOthers) {
    const Engine engine;
    std::string log, errors;
    // Returns the sink used until now. It has to be put back, because the new one writes into a
    // string of this test.
    const LogSink before = SetLogSink([&](LogLevel, std::string_view text) { errors += text; });
    Hearer after(log, 'a'), late(log, 'l');
    GuardedEvent<int> event;
    // Declared by itself because the handler needs its own subscription in order to remove it.
    Subscription first;
    first = event.Add(nullptr, [&](int value) {
        // The handler goes on using its captures after this line, so the event must keep it alive
        // until it returns.
        event.Remove(first);
        event.Add<&Hearer::Hear>(&late);
        event(value + 1);
        throw std::runtime_error("no");
    });
    event.Add<&Hearer::Hear>(&after);
    event(1);
    SetLogSink(before);
    // The inner raise starts after the change and reaches "after" and "late" with 2. The outer one
    // then goes on with 1, without "late", which was added after it had begun.
    EXPECT_EQ(log, "a2 l2 a1 ");
    EXPECT_EQ(errors, "no");
}

TEST(RefTest, IsNoneAfterItsObjectAlsoWhenTheSlotIsUsedAgain) {
    auto object = std::make_unique<Implementation>();
    const Ref<Implementation> ref = object.get();
    // Named can't tell when it dies, so this reference has to take its knowledge of the object
    // from the one it is made of.
    const Ref<Named> asInterface = ref;
    EXPECT_TRUE(asInterface);
    object.reset();
    // May get the slot that was just freed, and the old references must not take it for their
    // object.
    const Implementation next;
    EXPECT_EQ(ref, nullptr);
    EXPECT_FALSE(asInterface);
    EXPECT_EQ(asInterface, Ref<Named>());
}

}  // namespace
}  // namespace engine
