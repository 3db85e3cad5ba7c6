#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "foundation/settings/NotificationType.h"

namespace shell {

// Turns push messages and reminders on or off, as the player wants and the device allows. Reminders are
// scheduled when the player leaves the game.
class NotificationManager : public engine::Component {
public:
    // Called after each log-in.
    static void Create();

    // Whether the player wants notifications. Stored in the preferences.
    static bool IsEnabled();
    static void SetIsEnabled(bool value);
    // Enables notifications. If the device forbids them, opens its settings, and waits for the player's
    // return before it calls back.
    static void TryUse(engine::Event<bool> callback = {});
    static void DontUse();
    // Tells the callback whether the device allows notifications.
    static void IsSystemEnabled(const engine::Event<bool>& callback);

    static bool IsCertainChannelEnabled(foundation::NotificationType type);
    // Calls back when the player returns from the device's settings.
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
    // True while the player is in the device's settings to allow notifications.
    bool isWaitingForSettings = false;
    engine::Event<bool> openSettingsCallback;
    engine::Event<bool, foundation::NotificationType> openCertainChannelCallback;
    foundation::NotificationType certainChannelNotType{};

    ENGINE_CLASS(NotificationManager, (engine::Component))
};

}  // namespace shell
