#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/text/DateTime.h"

namespace shell {

// A group of notifications that the player can allow or forbid together.
struct NotificationChannel {
    std::string id, name, description;
    bool isEnabled = true;
};

// Stands in for a phone's notifications, and only writes to the log which ones would appear. Developers edit
// a file instead of the phone's settings:
//     { "enabled": true, "openedBy": "", "channels": [ { "id": "ARENA", ..., "enabled": false } ] }
class DeviceNotifications {
public:
    static DeviceNotifications& Get();

    // Sets the file with the player's choices. Without one everything is allowed, and nothing is stored.
    void Open(std::string path) { file = std::move(path); }

    bool AreEnabled() { return Load().isEnabled; }
    std::optional<NotificationChannel> FindChannel(std::string_view id);
    // Adds a channel, or replaces the one with the same id but keeps the player's choice.
    void Register(NotificationChannel channel);
    // Returns the channel of the notification that opened the game, if there was one.
    std::optional<std::string> GetOpening();
    void GoToSettings() const;
    void GoToCertainChannel(std::string_view id) const;

    // Schedules a notification. Returns an id for Cancel().
    int Send(const NotificationChannel& channel, base::DateTime time);
    void Cancel(int id);
    void CancelAll();
    // Shows the notifications that are due.
    void Update();

private:
    struct Choices {
        bool isEnabled = true;
        std::string openedBy;
        std::vector<NotificationChannel> channels;
    };
    struct Scheduled {
        int id;
        base::DateTime time;
        NotificationChannel channel;
    };

    // Reads the file again if there is one.
    Choices& Load();
    void Save() const;

    std::string file;
    Choices choices;
    std::vector<Scheduled> scheduled;
    int lastId = 0;
};

}  // namespace shell
