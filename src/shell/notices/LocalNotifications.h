#pragma once

#include <optional>
#include <string_view>

#include "base/text/DateTime.h"
#include "foundation/settings/NotificationType.h"

namespace shell {

// Schedules notifications that remind players while they aren't in the game.
struct LocalNotifications {
    // Called at the start of the program. Cancels what an earlier run has scheduled.
    static void Create();
    // Registers the channels with the device, once per run. If the player has disabled a channel there, its
    // setting in the game is switched off, too.
    static void Initialize();
    // Cancels everything that is scheduled or shown.
    static void CancelAll();
    // Schedules the reminders that the player wants, for example of the next free chest. Needs Initialize().
    static void UpdateNotifications();
    // Replaces the reminder of this type. If the time has passed, only cancels the old one.
    static void UpdateLocalNotification(foundation::NotificationType type, base::DateTime time);

    static bool IsCertainChannelEnabled(foundation::NotificationType type);
    // Throws std::out_of_range for push messages, which have no channel.
    static std::string_view GetChannelId(foundation::NotificationType type);
};

}  // namespace shell
