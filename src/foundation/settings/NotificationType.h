#pragma once

#include <boost/describe/enum.hpp>

namespace foundation {

// Notifications that the player may get while the game is closed. The names are the keys of the settings.
enum class NotificationType {
    NOTIFICATION_BALLOON,
    NOTIFICATION_ARENA,
    NOTIFICATION_DAILY_GIFT,
    NOTIFICATION_FREE_CHEST,
    NOTIFICATION_PUSH,
};
BOOST_DESCRIBE_ENUM(NotificationType, NOTIFICATION_BALLOON, NOTIFICATION_ARENA, NOTIFICATION_DAILY_GIFT,
                    NOTIFICATION_FREE_CHEST, NOTIFICATION_PUSH)

}  // namespace foundation
