#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "foundation/settings/NotificationType.h"

namespace shell {

// Keeps three things in step: what the device allows, whether the server sends pushes, and the reminders,
// which are scheduled while the player is away.
class NotificationManager : public engine::Component {
public:
    // After each log-in.
    static void Create();

    // Stored: the player wants to be told of something.
    static bool IsEnabled();
    static void SetIsEnabled(bool value);
    // He wants it from now on. Where the device forbids it, its settings open, and the answer comes when he
    // returns.
    static void TryUse(engine::Event<bool> callback = {});
    static void DontUse();
    // Whether the device allows it.
    static void IsSystemEnabled(const engine::Event<bool>& callback);

    static bool IsCertainChannelEnabled(foundation::NotificationType type);
    // The answer comes when the player returns from there.
    static void OpenSettingsInCertainChannel(foundation::NotificationType type,
                                             engine::Event<bool, foundation::NotificationType> callback);

    void OnUpdate() override;
    void OnAppPaused(bool isPaused) override;

private:
    void StartNotifications();
    void StartNotificationsInternal();
    void TryUseNotification(engine::Event<bool> callback);
    void Resume();

    bool availableNow = false;
    // The player is in the device's settings, because he wants notifications.
    bool isWaitingForSettings = false;
    engine::Event<bool> openSettingsCallback;
    engine::Event<bool, foundation::NotificationType> openCertainChannelCallback;
    foundation::NotificationType certainChannelNotType{};

    ENGINE_CLASS(NotificationManager, (engine::Component))
};

}  // namespace shell
