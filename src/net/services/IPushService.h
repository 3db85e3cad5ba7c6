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
    // While the game runs.
    virtual void OnPushNotificationReceived(const PushMessage& message) = 0;
    // By the player, who may have pressed one of its buttons.
    virtual void OnPushNotificationOpened(const PushMessage& message,
                                          const std::optional<PushAction>& button) = 0;
};

// Brings messages to this device while the game is closed, too.
class IPushService {
public:
    virtual ~IPushService() = default;

    // The listener stays for good.
    virtual void Start(IPushListener& listener) = 0;
};

}  // namespace net
