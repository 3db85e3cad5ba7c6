#pragma once

#include "net/services/IPushService.h"

namespace net {

// Sends the device's push token to the server, and stores the topic of an opened message in OpenedPush.
class AnalyticsPushListener : public IPushListener {
public:
    static AnalyticsPushListener& Get();

    void OnPushServiceRegistrationSuccessful(const std::string& token) override;
    void OnPushServiceRegistrationFailed(std::string_view error) override;
    void OnPushNotificationReceived(const PushMessage& message) override;
    void OnPushNotificationOpened(const PushMessage& message,
                                  const std::optional<PushAction>& button) override;

    // Sends the token. Called again at each log-in, because the token may have arrived before.
    void UpdatePushToken() const;

private:
    std::string pushToken;
};

}  // namespace net
