#include "engine/core/Event.h"

#include <gtest/gtest.h>

#include <memory>
#include <stdexcept>
#include <string>

#include "Allocations.h"
#include "engine/core/Ref.h"

namespace engine {
namespace {

struct Listener : Object {
    Listener(std::string& log, char name) : log(log), name(name) {}
    void Hear(int value) { log += name + std::to_string(value) + ' '; }

    std::string& log;
    char name;
};

struct Named {
    virtual ~Named() = default;
};
struct Implementation : Object, Named {};

TEST(EventTest, CallsInOrderOfSubscriptionAndRemovesTheLastEqualOne) {
    std::string log;
    Listener a(log, 'a'), b(log, 'b');
    Event<int> event;
    event.Add<&Listener::Hear>(&a);
    event.Add<&Listener::Hear>(&b);
    event.Add<&Listener::Hear>(&a);
    event(1);
    event.Remove<&Listener::Hear>(&a);
    event(2);
    EXPECT_EQ(log, "a1 b1 a1 a2 b2 ");
}

TEST(EventTest, IsMadeOfAnOwnerAndAFunction) {
    std::string log;
    Listener a(log, 'a');
    const auto call = [](const Event<int>& event) { event(3); };
    call({&a, [&](int value) { a.Hear(value + 1); }});
    EXPECT_EQ(log, "a4 ");
}

// Screens come and go, and the events of the game stay.
TEST(EventTest, LetsGoOfHandlersWhoseOwnersAreGone) {
    std::string log;
    Listener stays(log, 'a');
    Event<int> event;
    event.Add<&Listener::Hear>(&stays);
    const auto held = std::make_shared<int>();
    for (int i = 0; i < 1000; ++i) {
        const Listener passing(log, 'b');
        event.Add(&passing, [held](int) {});
    }
    EXPECT_LT(held.use_count(), 10);
}

// Thousands of views may listen to one event; each used to copy the list.
TEST(EventTest, ManySubscriptionsAreNoMoreWorkThanFew) {
    std::string log;
    Listener a(log, 'a');
    Event<int> event;
    const int64_t before = Allocations::Now().count;
    for (int i = 0; i < 3000; ++i) event.Add<&Listener::Hear>(&a);
    for (int i = 0; i < 2999; ++i) event.Remove<&Listener::Hear>(&a);
    EXPECT_LT(Allocations::Now().count - before, 100);
    event(1);
    EXPECT_EQ(log, "a1 ");
}

TEST(EventTest, KnowsAHandlerThroughBaseAndDerivedClass) {
    struct Loud : Named, Listener {
        using Listener::Listener;
    };
    std::string log;
    Loud loud(log, 'l');
    Event<int> event;
    event.Add<&Listener::Hear>(&loud);
    event.Remove<&Listener::Hear>(static_cast<Listener*>(&loud));
    EXPECT_FALSE(event);
}

TEST(EventTest, SkipsHandlersWhoseOwnerDiesDuringTheRaiseAndHearsNewOnesOnlyNextTime) {
    std::string log;
    Event<int> event;
    auto doomed = std::make_unique<Listener>(log, 'd');
    Listener late(log, 'l');
    const auto first = event.Add(nullptr, [&](int) {
        doomed.reset();
        event.Add<&Listener::Hear>(&late);
    });
    event.Add<&Listener::Hear>(doomed.get());
    event(1);
    EXPECT_EQ(log, "");
    event.Remove(first);
    event(2);
    EXPECT_EQ(log, "l2 ");
}

TEST(EventTest, IsAFieldThatTellsWhetherItIsSet) {
    std::string log;
    Event<int> field, other;
    EXPECT_FALSE(field);
    {
        Listener a(log, 'a');
        other.Add<&Listener::Hear>(&a);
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
    Listener after(log, 'a');
    Event<int> event;
    event.Add(nullptr, [](int) { throw std::runtime_error("no"); });
    event.Add<&Listener::Hear>(&after);
    EXPECT_THROW(event(1), std::runtime_error);
    EXPECT_EQ(log, "");
}

TEST(RefTest, IsNoneAfterItsObjectAlsoWhenTheSlotIsUsedAgain) {
    auto object = std::make_unique<Implementation>();
    const Ref<Implementation> ref = object.get();
    const Ref<Named> asInterface = ref;
    EXPECT_TRUE(asInterface);
    object.reset();
    const Implementation next;
    EXPECT_EQ(ref, nullptr);
    EXPECT_FALSE(asInterface);
    EXPECT_EQ(asInterface, Ref<Named>());
}

}  // namespace
}  // namespace engine
