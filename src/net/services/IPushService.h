#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace net {

struct PushAction {
    std::string text, type;
};

struct PushMessage {
    PushAction action{};
    std::map<std::string, std::string, std::less<>> additionalData{};
};

class IPushListener {
public:
    virtual ~IPushListener() = default;

    virtual void OnPushServiceRegistrationSuccessful(const std::string& token) = 0;
    virtual void OnPushServiceRegistrationFailed(std::string_view error) = 0;
    // Called when a message arrives while the game is running.
    virtual void OnPushNotificationReceived(const PushMessage& message) = 0;
    // Called when the player opens a message or taps one of its buttons.
    virtual void OnPushNotificationOpened(const PushMessage& message,
                                          const std::optional<PushAction>& button) = 0;
};

// Receives push messages for this device, even while the game is closed.
class IPushService {
public:
    virtual ~IPushService() = default;

    // The listener must exist as long as the program runs.
    virtual void Start(IPushListener& listener) = 0;
};

}  // namespace net
