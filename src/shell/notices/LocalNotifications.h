#pragma once

#include <optional>
#include <string_view>

#include "base/text/DateTime.h"
#include "foundation/settings/NotificationType.h"

namespace shell {

// Reminds a player who is away of what waits for him.
struct LocalNotifications {
    // At the begin of a run: no channel is known yet, and what an earlier one scheduled is taken back.
    static void Create();
    // Makes the device know our channels, once in a run. One that the player has forbidden there is switched
    // off here, too.
    static void Initialize();
    // Takes back whatever is scheduled or shown.
    static void CancelAll();
    // Schedules what the account says now, of the kinds that the player wants. Nothing before the channels
    // are known.
    static void UpdateNotifications();
    // Cancels it when the moment has passed.
    static void UpdateLocalNotification(foundation::NotificationType type, base::DateTime time);

    static bool IsCertainChannelEnabled(foundation::NotificationType type);
    // Throws std::out_of_range for pushes, which have none.
    static std::string_view GetChannelId(foundation::NotificationType type);
};

}  // namespace shell
