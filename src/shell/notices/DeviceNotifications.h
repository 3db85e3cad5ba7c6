#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/text/DateTime.h"

namespace shell {

// What the player allows or forbids as a whole.
struct NotificationChannel {
    std::string id, name, description;
    bool isEnabled = true;
};

// Stands in for a phone's notifications: the log tells which would appear. What the player allows lies in a
// file, which a developer changes where a player would go to the phone's settings:
//     { "enabled": true, "openedBy": "", "channels": [ { "id": "ARENA", ..., "enabled": false } ] }
class DeviceNotifications {
public:
    static DeviceNotifications& Get();

    // Without one all is allowed, and forgotten at the program's end.
    void Open(std::string path) { file = std::move(path); }

    bool AreEnabled() { return Load().isEnabled; }
    std::optional<NotificationChannel> FindChannel(std::string_view id);
    // Takes the place of one with the same id, but for the player's choice.
    void Register(NotificationChannel channel);
    // The channel of the notification that opened the game. None when the player came by himself.
    std::optional<std::string> GetOpening();
    void GoToSettings() const;
    void GoToCertainChannel(std::string_view id) const;

    // Gives a number by which it can be cancelled.
    int Send(const NotificationChannel& channel, base::DateTime time);
    void Cancel(int id);
    void CancelAll();
    // Shows what is due.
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

    // As they stand in the file now.
    Choices& Load();
    void Save() const;

    std::string file;
    Choices choices;
    std::vector<Scheduled> scheduled;
    int lastId = 0;
};

}  // namespace shell
