/*
 * Checks the reminders that reach a player who is away. A JSON file in the temporary folder plays
 * the part of the device's notification settings, and Choose edits it while the game is paused.
 * Leave pauses the engine, which schedules the reminders, and Return resumes it, which cancels
 * them and answers open questions about consent. The tests read the outcome from the log and from
 * the requests to the server, and move the time by setting the duration that the clock adds to the
 * morning.
 */
#include <filesystem>
#include <regex>

#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/time/Clock.h"
#include "net/CommandFixture.h"
#include "net/ads/AdsBonuses.h"
#include "net/campaign/BonusesManager.h"
#include "net/duels/DuelsManager.h"
#include "shell/notices/DeviceNotifications.h"
#include "shell/notices/NotificationManager.h"

namespace shell {
namespace {

using foundation::NotificationType;
using std::chrono::hours;
namespace Settings = foundation::ApplicationSettings;

// The time is nine in the morning where the player lives, and seven in UTC.
struct NotificationsTest : net::CommandFixture {
    NotificationsTest() {
        // A file left by an earlier test would bring its channels and its consent along, so it has
        // to go before it is opened.
        std::filesystem::remove(file);
        net::AdsBonuses::chestResetTime = base::MinDateTime;
        DeviceNotifications::Get().Open(file);
        // The engine counts ticks from base::MinDateTime. The sum is formed anew on each call, so
        // a test that changes the duration moves the clock at once.
        engine.time.utcClock = [this] { return (morning + passed - base::MinDateTime).count(); };
        engine.time.utcOffset = [](int64_t) { return 2 * 3600 * engine::ticksPerSecond; };
        base::SetLogSink([this](base::LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
    }
    ~NotificationsTest() override {
        // The sink writes into a member of this fixture, so it has to be replaced before that
        // member is destroyed.
        base::SetLogSink({});
        // The device's notifications and the settings outlive the fixture. What is still scheduled
        // or switched off would reach the next test.
        DeviceNotifications::Get().CancelAll();
        DeviceNotifications::Get().Open("");
        for (auto* setting : {&Settings::IsNotificationArenaEnabled, &Settings::IsNotificationChestEnabled})
            setting->SetValue(true);
    }

    // Edits the file with the device's notification settings, as if the player had changed them.
    void Choose(const std::string& pattern, const std::string& choice) {
        // Without a file the device counts as allowing notifications, so replacing "true" by
        // "false" writes {"enabled": false}. Every match is replaced, not just the first.
        const std::string text =
            std::filesystem::exists(file) ? base::ReadFile(file) : R"({"enabled": true})";
        base::WriteFile(file, std::regex_replace(text, std::regex(pattern), choice));
    }
    void Leave() { engine.SetPaused(true); }
    void Return() { engine.SetPaused(false); }
    // Returns the rest of each logged line after "kind", since the last call.
    std::string TakeLog(const std::string& kind) {
        std::string found;
        // The kind is part of the pattern and may itself be an expression, but without a group,
        // because the first group has to be the rest of the line.
        const std::regex line(kind + "([^\n]*)\n");
        // The text from ": LN" on is cut off. "Scheduled for 2026-12-25 10:00:00: DAILY_GIFT:
        // LN..." becomes "2026-12-25 10:00:00: DAILY_GIFT|", and a line without that mark is kept
        // whole.
        for (std::sregex_iterator match(log.begin(), log.end(), line), end; match != end; ++match)
            found += (*match)[1].str().substr(0, (*match)[1].str().find(": LN")) + "|";
        // This drops the lines of the other kinds too, so a test can ask about one kind only for
        // each stretch of the log.
        log.clear();
        return found;
    }

    const base::DateTime morning = std::chrono::sys_days(std::chrono::year(2026) / 12 / 24) + hours(7);
    base::DateTime::duration passed{};
    const std::string file = testing::TempDir() + "/zelvan-notifications.json";
    std::string log;
};

TEST_F(NotificationsTest, WaitForThePlayersConsentAndTheDevices) {
    const auto& account = net::Account::Instance;
    Choose("true", "false");
    NotificationManager::SetIsEnabled(true);
    NotificationManager::Create();
    // The player has agreed in the game, but the device refuses, and both are needed.
    EXPECT_FALSE(NotificationManager::IsEnabled());
    EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"SetPushEnabled","value":false})");
    Answer(R"({"profile":{"pushEnabled":false}})");

    std::string answers;
    const auto ask = [&] {
        // The answer doesn't come from this call but when the player returns, because the device's
        // settings may have changed in between.
        NotificationManager::TryUse(
            {nullptr, [&](bool isAllowed) { answers += isAllowed ? "yes " : "no "; }});
    };
    ask();
    EXPECT_NE(log.find(file), std::string::npos)
        << "the log names the file in which notifications can be allowed";
    Leave();
    Return();
    EXPECT_EQ(answers, "no ");
    ask();
    Leave();
    Choose("false", "true");
    Return();
    EXPECT_EQ(answers, "no yes ");
    EXPECT_TRUE(NotificationManager::IsEnabled());
    EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"SetPushEnabled","value":true})");
    Answer(R"({"profile":{"pushEnabled":true}})");
    EXPECT_TRUE(account->PushEnabled);
    EXPECT_TRUE(NotificationManager::IsCertainChannelEnabled(NotificationType::NOTIFICATION_ARENA));
    Leave();
    // This is the first look at the log, so it also proves that leaving while the device refused
    // scheduled nothing.
    EXPECT_EQ(TakeLog("Scheduled for "), "2026-12-25 10:00:00: DAILY_GIFT|");
}

TEST_F(NotificationsTest, RemindWhoeverIsAway) {
    NotificationManager::SetIsEnabled(true);
    NotificationManager::Create();
    const auto& account = net::Account::Instance;
    // This moment has passed, so no balloon is announced below. The other two lie ahead: 7 + 3 is
    // 10 in UTC or 12 for the player, and 7 + 15 is 22 or midnight.
    account->bonusesManager->NextSlotTime = morning - hours(1);
    account->duelsManager->nextResetTime = morning + hours(3);
    net::AdsBonuses::chestResetTime = morning + hours(15);
    Leave();
    EXPECT_EQ(TakeLog("Scheduled for "),
              "2026-12-25 00:00:00: FREE_CHEST|2026-12-24 12:00:00: ARENA|2026-12-25 10:00:00: DAILY_GIFT|");
    // It is now 13:00 for the player, so only the arena's reminder of 12:00 is due.
    passed = hours(4);
    engine.Step(0.016f);
    EXPECT_EQ(TakeLog("Due: "), "ARENA|");
    Return();
    // The arena's reminder has already been shown, so only the other two are left to cancel.
    EXPECT_EQ(TakeLog("Cancelled: "), "FREE_CHEST|DAILY_GIFT|");

    // This is 14:00 for the player, an hour ahead, so that all four reminders are possible and
    // each round lacks just the one switched off.
    account->bonusesManager->NextSlotTime = account->duelsManager->nextResetTime = morning + hours(5);
    for (const auto& [type, others] :
         {std::pair(NotificationType::NOTIFICATION_FREE_CHEST, "BALOON|ARENA|DAILY_GIFT|"),
          std::pair(NotificationType::NOTIFICATION_BALLOON, "FREE_CHEST|ARENA|DAILY_GIFT|"),
          std::pair(NotificationType::NOTIFICATION_ARENA, "FREE_CHEST|BALOON|DAILY_GIFT|"),
          std::pair(NotificationType::NOTIFICATION_DAILY_GIFT, "FREE_CHEST|BALOON|ARENA|")}) {
        Settings::GetNotification(type).SetValue(false);
        Leave();
        // The expression swallows the date and the time, so only the names are compared.
        EXPECT_EQ(TakeLog("Scheduled for [-0-9: ]*: "), others);
        Return();
        Settings::GetNotification(type).SetValue(true);
    }
    // At this step of the tutorial nothing is scheduled, although all four reminders were possible
    // just before.
    account->tutorialStep = 3;
    Leave();
    Return();
    EXPECT_EQ(TakeLog("Scheduled for "), "");
}

TEST_F(NotificationsTest, FollowTheChannelsOfTheDevice) {
    NotificationManager::SetIsEnabled(true);
    // The device already knows two channels. Create takes over whether they are enabled, so the
    // arena is switched off in the settings too, but it replaces the outdated name of the other
    // one.
    base::WriteFile(file, R"({ "channels": [
        { "id": "ARENA", "name": "LN/ARENA_TITLE", "description": "LN/ARENA_MESSAGE", "enabled": false },
        { "id": "BALOON", "name": "Old", "description": "Old", "enabled": true } ] })");
    NotificationManager::Create();
    EXPECT_FALSE(Settings::IsNotificationArenaEnabled.Value());
    EXPECT_TRUE(Settings::IsNotificationBalloonEnabled.Value());
    EXPECT_EQ(DeviceNotifications::Get().FindChannel("BALOON")->name, "LN/BALOON_TITLE");

    std::string answers;
    // Opening the device's settings puts the game in the background, hence the pause. The answer
    // follows on the return.
    const auto open = [&] {
        NotificationManager::OpenSettingsInCertainChannel(
            NotificationType::NOTIFICATION_ARENA,
            {nullptr, [&](bool isEnabled, NotificationType) { answers += isEnabled ? "yes " : "no "; }});
        Leave();
    };
    open();
    Return();
    open();
    // The arena's channel is the one that was off, and turning it on changes the second answer to
    // yes.
    Choose("false", "true");
    Return();
    EXPECT_EQ(answers, "no yes ");
}

}  // namespace
}  // namespace shell
