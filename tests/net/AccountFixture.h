/*
 * Gives tests an account whose data they feed in as JSON text, in place of a server. Preferences
 * live in memory and the clock returns one fixed time, so no result depends on the machine or on
 * earlier runs.
 */
#pragma once

#include <gtest/gtest.h>

#include "base/json/JsonDocument.h"
#include "engine/Engine.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/StoredValues.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/account/Profile.h"

namespace net {

// An account without a connection. Its clock stands still.
struct AccountFixture : testing::Test {
    AccountFixture() {
        foundation::OpenPreferences(":memory:");
        constexpr base::DateTime now{std::chrono::seconds(1'800'000'000)};
        // Counts from the earliest DateTime, not from the Unix epoch that the number above refers
        // to.
        engine.time.utcClock = [now] { return (now - base::MinDateTime).count(); };
        engine.time.utcOffset = [](int64_t) { return 0; };
        Account::Instance = std::make_shared<Account>();
    }
    ~AccountFixture() override {
        // The event is static and its callback points to this object, so it must not stay
        // registered.
        Events::EventAccountUpdated.Remove(counting);
        Account::Instance = nullptr;
    }

    Account& Mine() { return *Account::Instance; }
    void Document(const char* json, bool initialize = false) {
        const base::JsonDocument document(json);
        Mine().UpdateData(document.Root(), initialize);
    }
    void Update(const char* json, bool initialize = false) {
        const base::JsonDocument document(json);
        Mine().UpdateProfile(document.Root(), initialize);
    }
    void Push(const char* event, const char* json) {
        const base::JsonDocument document(json);
        Mine().HandleEvent(event, document.Root());
    }

    engine::Engine engine;
    int updates = 0;

private:
    // Subscribed before the constructor's body runs, so updates are counted from the account's
    // creation on.
    engine::Subscription counting = Events::EventAccountUpdated.Add(nullptr, [this] { updates++; });
};

}  // namespace net
