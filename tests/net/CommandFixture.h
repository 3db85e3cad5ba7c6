#pragma once

#include <functional>
#include <string>

#include "net/LinkFixture.h"
#include "net/account/AppEvents.h"

namespace net {

// A command, its request, a reply, and what the reply causes, in order: P for an update of the profile, E for
// the account's event, C for the callback with its value.
struct Case {
    std::function<void()> send;
    std::string request;
    std::string reply;
    std::string done;
};

// A player who is logged in, connected to a peer that the test controls.
struct CommandFixture : LinkFixture {
    CommandFixture() {
        LogIn(R"("profile":{"id":"7","tooltips":11,"gold":5,"clan":{"id":"c","members":[{"id":"9"}]}})");
        Account::Instance->goldController.eventRealChanged.Add(nullptr, [this] { done += "P"; });
        accountEvent = Events::EventAccountUpdated.Add(nullptr, [this] { done += "E"; });
        Events::EventLevelUp.Add(nullptr, [this](const LevelUpArgs&) { done += "L"; });
        Events::EventRateUs.Add(nullptr, [this](const RateUsEvent& event) { done += "R" + event.name; });
    }
    ~CommandFixture() override {
        Events::EventAccountUpdated.Remove(accountEvent);
        Events::EventLevelUp.Clear();
        Events::EventRateUs.Clear();
    }

    void Check(const Case& test) {
        SCOPED_TRACE(test.request + " " + test.reply);
        done.clear();
        test.send();
        EXPECT_EQ(peer.ReadRequest(), test.request);
        Answer(test.reply);
        EXPECT_EQ(done, test.done);
    }
    void Answer(const std::string& reply) {
        peer.Reply(reply);
        Wait([&] { return !Link().HasAnyRequests(); });
        engine.Step(0.016f);
        EXPECT_TRUE(Link().IsConnected());
    }

    engine::Event<> C() {
        return {nullptr, [this] { done += "C"; }};
    }
    template <class T>
    engine::Event<T> CallWith(std::function<std::string(T)> text) {
        return {nullptr, [this, text](T value) { done += "C" + text(value); }};
    }
    engine::Event<int32_t> Code() {
        return CallWith<int32_t>([](int32_t code) { return std::to_string(code); });
    }

    std::string done;

private:
    engine::Subscription accountEvent;
};

inline constexpr const char* profile = R"({"profile":{"gold":6}})";
inline constexpr const char* refusal = R"({"error":{"code":3,"message":"No"},"code":3})";

}  // namespace net
