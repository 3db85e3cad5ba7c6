/*
 * Keeps one reminder per notification type scheduled on the device. Initialize() registers a
 * channel for each tag and fills localNotificationsMap, which the later calls rely on.
 * UpdateNotifications() collects the due times, drops unwanted or past ones, and hands the rest to
 * UpdateLocalNotification(), which replaces the earlier reminder. The map lives only in memory, so
 * Create() starts by cancelling everything on the device.
 */
#include "shell/notices/LocalNotifications.h"

#include <map>

#include "engine/core/Log.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/ads/AdsBonuses.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/campaign/BonusesManager.h"
#include "net/duels/DuelsManager.h"
#include "shell/notices/DeviceNotifications.h"

namespace Settings = foundation::ApplicationSettings;
using foundation::NotificationType;

namespace shell {
namespace {

struct Reminder {
    NotificationChannel channel;
    // Stays 0 until the first reminder of this type is sent.
    int identifier = 0;  // the id of the notification scheduled last
};

// In the order of their registration.
constexpr std::pair<NotificationType, std::string_view> tags[] = {
    {NotificationType::NOTIFICATION_BALLOON, "BALOON"},
    {NotificationType::NOTIFICATION_ARENA, "ARENA"},
    {NotificationType::NOTIFICATION_DAILY_GIFT, "DAILY_GIFT"},
    {NotificationType::NOTIFICATION_FREE_CHEST, "FREE_CHEST"},
};

// Empty until Initialize() has run, which also uses this as its sign that there is work to do.
std::map<NotificationType, Reminder> localNotificationsMap;

void LogDebug(std::string_view text) {
    if (Settings::IsDebugActive.Value()) engine::LogInfo("[Notifications] " + std::string(text));
}

// Registers a channel, unless the device has the same one. Returns it as the player has configured it.
NotificationChannel Register(std::string_view tag) {
    // The tag "ARENA" leads to the terms "LN/ARENA_TITLE" and "LN/ARENA_MESSAGE". The tag itself
    // is the key for finding the channel.
    const std::string term = "LN/" + std::string(tag);
    const NotificationChannel wanted{std::string(tag), foundation::Terms::Say(term + "_TITLE"),
                                     foundation::Terms::Say(term + "_MESSAGE")};
    DeviceNotifications& device = DeviceNotifications::Get();
    const auto known = device.FindChannel(tag);
    // Compares the texts as well, so a channel is registered again when its translated title or
    // message has changed.
    if (known && known->name == wanted.name && known->description == wanted.description)
        engine::LogInfo("[Notifications] " + wanted.name + " already exists.");
    else
        device.Register(wanted);
    // Read back from the device, because the player's choice in isEnabled is known only there.
    return device.FindChannel(tag).value_or(wanted);
}

// Returns ten o'clock of the next day, in the player's local time.
base::DateTime GetDailyGiftTime() {
    // Rounds down to local midnight before adding 34 hours: Monday 23:30 gives Tuesday 10:00, and
    // Tuesday 00:30 gives Wednesday 10:00. Rounding without ToLocal() would use the wrong
    // midnight.
    const auto today = std::chrono::floor<std::chrono::days>(foundation::ToLocal(foundation::Now()));
    return foundation::FromLocal(today + std::chrono::hours(24 + 10));
}

}  // namespace

void LocalNotifications::Create() {
    localNotificationsMap.clear();
    // The identifiers of an earlier run are lost, so its reminders can't be cancelled one by one.
    CancelAll();
}

void LocalNotifications::Initialize() {
    // Log-ins repeat this call. Returning here keeps the stored identifiers and avoids reporting
    // the same opening twice.
    if (!localNotificationsMap.empty()) return;
    for (const auto& [type, tag] : tags) {
        const Reminder& reminder = localNotificationsMap[type] = {Register(tag)};
        // Works in one direction only: an enabled channel doesn't switch the setting back on.
        if (!reminder.channel.isEnabled) Settings::GetNotification(type).SetValue(false);
    }
    const auto opening = DeviceNotifications::Get().GetOpening();
    LogDebug(opening ? "StartedFromNotification " + *opening : "GetLastNotificationIntent empty");
    if (opening) REPORT(StartedFromNotification, *opening);
}

void LocalNotifications::CancelAll() { DeviceNotifications::Get().CancelAll(); }

void LocalNotifications::UpdateNotifications() {
    const auto& account = net::Account::Instance;
    if (!account) return;
    LogDebug("UpdateNotifications()");
    const std::pair<NotificationType, base::DateTime> times[] = {
        {NotificationType::NOTIFICATION_FREE_CHEST, net::AdsBonuses::chestResetTime},
        {NotificationType::NOTIFICATION_BALLOON, account->bonusesManager->NextSlotTime},
        {NotificationType::NOTIFICATION_ARENA, account->duelsManager->nextResetTime},
        {NotificationType::NOTIFICATION_DAILY_GIFT, GetDailyGiftTime()},
    };
    for (const auto& [type, time] : times)
        if (Settings::GetNotification(type).Value() && time > foundation::Now())
            UpdateLocalNotification(type, time);
}

void LocalNotifications::UpdateLocalNotification(NotificationType type, base::DateTime time) {
    const auto found = localNotificationsMap.find(type);
    // Without Initialize() there is no channel to send to, so nothing happens.
    if (found == localNotificationsMap.end()) return;
    Reminder& reminder = found->second;
    DeviceNotifications& device = DeviceNotifications::Get();
    // Cancelled before the new one is sent, so that a type doesn't have two reminders waiting.
    device.Cancel(reminder.identifier);
    if (time > foundation::Now()) reminder.identifier = device.Send(reminder.channel, time);
}

bool LocalNotifications::IsCertainChannelEnabled(NotificationType type) {
    // GetChannelId() throws for a type without a tag, while a channel that the device doesn't know
    // counts as disabled.
    const auto channel = DeviceNotifications::Get().FindChannel(GetChannelId(type));
    return channel && channel->isEnabled;
}

std::string_view LocalNotifications::GetChannelId(NotificationType type) {
    for (const auto& [known, tag] : tags)
        if (known == type) return tag;
    throw std::out_of_range("There is no such channel");
}

}  // namespace shell
