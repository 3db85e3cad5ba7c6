/*
 * Checks the order, the removal and the lifetime of subscriptions on an event bus. The fixture
 * subscribes a, b and c in that order, and each handler appends one character to a global string,
 * so Send returns the order of the calls as text. A one-time callback in each listener lets a test
 * change the list, send again or throw in the middle of a walk.
 */
#include "battle/stepping/GameMediator.h"

#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <string>

#include "base/diagnostics/Log.h"
#include "battle/stepping/Subscriptions.h"

namespace battle {
namespace {

struct Ping {};
struct Pong {};

std::string calls;

// Records its name at every call, then runs the function that a test has set.
struct Listener {
    char name;
    std::function<void()> then = [] {};

    void OnPing(const Ping&) {
        calls += name;
        // Swapped for an empty function before it runs, so that a callback which sends another
        // Ping doesn't start itself again, and a later Send shows the list without it.
        std::exchange(then, [] {})();
    }
    void OnPingToo(const Ping&) { calls += '+'; }
    void OnPong(const Pong&) { calls += '-'; }
};

void Note(const Ping&) { calls += 'f'; }

class GameMediatorTest : public testing::Test {
protected:
    GameMediatorTest() {
        for (Listener* listener : {&a, &b, &c}) bus.Subscribe<&Listener::OnPing>(listener);
    }

    std::string Send() {
        calls.clear();
        bus.Send(Ping{});
        return calls;
    }

    GameMediator bus;
    Listener a{'a'}, b{'b'}, c{'c'};
};

TEST_F(GameMediatorTest, CallsTheNewestFirstAndOnlyForItsType) {
    bus.Subscribe<&Listener::OnPong>(&a);
    bus.Subscribe<&Note>();
    // A second subscription of the same handler is a separate entry. It comes first, then Note,
    // then the fixture's three: "afcba". OnPong would have added a '-'.
    bus.Subscribe<&Listener::OnPing>(&a);
    EXPECT_EQ(Send(), "afcba");
}

TEST_F(GameMediatorTest, UnsubscribesAllOfAnOwnersHandlersForTheType) {
    bus.Subscribe<&Listener::OnPingToo>(&b);
    bus.Subscribe<&Listener::OnPong>(&b);
    bus.Subscribe<&Note>();
    // Naming OnPing also ends b's OnPingToo, since both take a Ping; otherwise a '+' would remain.
    // OnPong takes another type and still answers below.
    bus.UnSubscribe<&Listener::OnPing>(&b);
    EXPECT_EQ(Send(), "fca");
    bus.UnSubscribe<&Note>();
    EXPECT_EQ(Send(), "ca");
    bus.Send(Pong{});
    EXPECT_EQ(calls, "ca-");
    bus.Initialize();
    EXPECT_EQ(Send(), "");
    bus.Subscribe<&Listener::OnPing>(&c);
    EXPECT_EQ(Send(), "c");
}

TEST_F(GameMediatorTest, HandlersMayChangeTheListWhileItIsWalked) {
    Listener d{'d'};
    const struct {
        const char* what;
        std::function<void()> then;  // run by c, the first listener to be called
        // The calls of the walk in which c makes its change, and those of the walk after it.
        std::string now, next;
    } cases[] = {
        {"remove one that was not called yet", [&] { bus.UnSubscribe<&Listener::OnPing>(&a); }, "cb", "cb"},
        {"remove itself", [&] { bus.UnSubscribe<&Listener::OnPing>(&c); }, "cba", "ba"},
        {"remove all", [&] { bus.Initialize(); }, "c", ""},
        {"add one", [&] { bus.Subscribe<&Listener::OnPing>(&d); }, "cba", "dcba"},
        {"send again", [&] { bus.Send(Ping{}); }, "ccbaba", "cba"},
        {"send again and remove",
         [&] {
             // The outer walk has called c. The inner one adds "cba", then b goes, and the outer
             // walk has only a left: "ccbaa".
             bus.Send(Ping{});
             bus.UnSubscribe<&Listener::OnPing>(&b);
         },
         "ccbaa", "ca"},
    };
    for (const auto& test : cases) {
        bus.Initialize();
        for (Listener* listener : {&a, &b, &c}) bus.Subscribe<&Listener::OnPing>(listener);
        c.then = test.then;
        EXPECT_EQ(Send(), test.now) << test.what;
        EXPECT_EQ(Send(), test.next) << test.what;
    }
}

TEST_F(GameMediatorTest, AnErrorReachesTheSenderAndLeavesTheBusUsable) {
    c.then = [&] {
        // Removed before the throw, so b must stay away although the walk was cut short.
        bus.UnSubscribe<&Listener::OnPing>(&b);
        throw std::runtime_error("no");
    };
    EXPECT_THROW(Send(), std::runtime_error);
    EXPECT_EQ(Send(), "ca");
}

TEST_F(GameMediatorTest, SubscriptionsEndWithTheirOwner) {
    Listener d{'d'};
    auto subscriptions = std::make_unique<Subscriptions>();
    subscriptions->Add<&Listener::OnPing>(bus, &d);
    subscriptions->Add<&Listener::OnPong>(bus, &d);
    // Three subscriptions with the same owner, one of them by hand. Each must end independently.
    bus.Subscribe<&Listener::OnPing>(&d);
    Subscriptions other;
    other.Add<&Listener::OnPing>(bus, &d);
    EXPECT_EQ(Send(), "dddcba");
    // The three handlers of d run before c, so this send still shows all of them. Only the next
    // one shows two.
    c.then = [&] { subscriptions.reset(); };
    EXPECT_EQ(Send(), "dddcba");
    EXPECT_EQ(Send(), "ddcba");
    bus.UnSubscribe<&Listener::OnPing>(&d);
    other.Clear();
    EXPECT_EQ(Send(), "cba");
}

TEST_F(GameMediatorTest, SubscriptionsOutliveTheirBusAndLeaveItsNextUserAlone) {
    Listener d{'d'};
    Subscriptions subscriptions, later;
    subscriptions.Add<&Listener::OnPing>(bus, &d);
    bus.Initialize();
    later.Add<&Listener::OnPing>(bus, &d);
    // These subscriptions ended with Initialize. Clearing them must not take away the later one,
    // which has the same owner and handler.
    subscriptions.Clear();
    EXPECT_EQ(Send(), "d");

    auto brief = std::make_unique<GameMediator>();
    subscriptions.Add<&Listener::OnPing>(*brief, &d);
    // The bus goes first here, so Clear has to work without it.
    brief.reset();
    subscriptions.Clear();
}

TEST_F(GameMediatorTest, AViewThatFailsIsLoggedAndTheOthersAreCalled) {
    std::string logged;
    base::Log::errorCallback = [&](const std::string& text) { logged = text; };
    Subscriptions subscriptions;
    subscriptions.AddView<&Listener::OnPing>(bus, &a);
    a.then = [] { throw std::runtime_error("no picture"); };
    EXPECT_EQ(Send(), "acba");
    // The callback holds a reference to a local string and must not stay set after the test.
    base::Log::errorCallback = nullptr;
    EXPECT_EQ(logged, "A view failed: no picture");
}

}  // namespace
}  // namespace battle
