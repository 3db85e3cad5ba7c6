#pragma once

#include "net/services/IPushService.h"

namespace net {

// Tells the server where the player's push messages go, and leads him to what an opened one is about.
class AnalyticsPushListener : public IPushListener {
public:
    static AnalyticsPushListener& Get();

    void OnPushServiceRegistrationSuccessful(const std::string& token) override;
    void OnPushServiceRegistrationFailed(std::string_view error) override;
    void OnPushNotificationReceived(const PushMessage& message) override;
    void OnPushNotificationOpened(const PushMessage& message,
                                  const std::optional<PushAction>& button) override;

    // At each log-in: the token may have come before.
    void UpdatePushToken() const;

private:
    std::string pushToken;
};

}  // namespace net
