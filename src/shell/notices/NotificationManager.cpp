/*
 * Reconciles three states: the player's stored wish, the device's permission and the server's push
 * flag. Create() sets up one lasting instance and compares the states at each log-in; TryUse() and
 * DontUse() change the wish. Pausing the game schedules the reminders through LocalNotifications,
 * and resuming cancels them. Resume() also finishes a visit to the device's settings by calling
 * the waiting callbacks.
 */
#include "shell/notices/NotificationManager.h"

#include <fmt/format.h>

#include <utility>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Preferences.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/settings/StoredValues.h"
#include "net/account/Account.h"
#include "net/requests/ProfileRequests.h"
#include "net/tutorial/TutorialManager.h"
#include "shell/notices/DeviceNotifications.h"
#include "shell/notices/LocalNotifications.h"

using foundation::NotificationType;
using foundation::ApplicationSettings::IsDebugActive;

namespace shell {

ENGINE_TYPE(NotificationManager);

namespace {

constexpr char permissionKey[] = "PushPermission";

// Null until the first Create(). The static methods that use it check for that.
engine::Ref<NotificationManager> instance;

void LogStep(std::string_view text) {
    if (IsDebugActive.Value()) engine::LogInfo(fmt::format("[Notifications] {}", text));
}

void SyncServer(bool isWanted) {
    const auto& account = net::Account::Instance;
    // Skips the request if the server already has this value.
    if (!account || account->PushEnabled == isWanted) return;
    // Only switching on depends on the push setting. Switching off is sent regardless of it.
    if (isWanted && !foundation::ApplicationSettings::IsNotificationPushEnabled.Value()) return;
    net::ServerRequest::SetPushEnabled(isWanted);
}

}  // namespace

// Only a stored 1 counts as a yes.
bool NotificationManager::IsEnabled() { return foundation::GetPreferences().GetInt(permissionKey) == 1; }
void NotificationManager::SetIsEnabled(bool value) {
    foundation::GetPreferences().SetInt(permissionKey, value);
}

void NotificationManager::Create() {
    if (!instance) {
        instance = &engine::SceneObject::Create("NotificationManager").AddComponent<NotificationManager>();
        engine::Engine::Get().scenes.Keep(instance->GetSceneObject());
        // Done once with the instance, not at each log-in, since it clears the registered channels
        // and cancels all reminders.
        LocalNotifications::Create();
    }
    instance->StartNotifications();
}

void NotificationManager::StartNotifications() {
    availableNow = DeviceNotifications::Get().AreEnabled();
    LogStep(fmt::format("StartNotifications RequestAuthorization availableNow {}", availableNow));
    if (!availableNow) {
        // The wish is dropped along with the permission, so allowing notifications on the device
        // later doesn't by itself restore it.
        SetIsEnabled(false);
        SyncServer(false);
    } else if (IsEnabled()) {
        StartNotificationsInternal();
    }
}

// Only prepares the channels. The reminders are scheduled when the game is paused.
void NotificationManager::StartNotificationsInternal() {
    LogStep("StartNotifications");
    LocalNotifications::Initialize();
}

void NotificationManager::TryUse(engine::Event<bool> callback) {
    if (instance) return instance->TryUseNotification(std::move(callback));
    // Before the first log-in the wish is just stored. Create() reads it later and registers the
    // channels.
    SetIsEnabled(true);
    SyncServer(true);
    callback(true);
}

void NotificationManager::TryUseNotification(engine::Event<bool> callback) {
    // Uses the answer cached by StartNotifications() or Resume(). The wish and the server's flag
    // stay unchanged until the player is back.
    if (!availableNow) {
        LogStep("Goto settings");
        openSettingsCallback = std::move(callback);
        isWaitingForSettings = true;
        return DeviceNotifications::Get().GoToSettings();
    }
    SetIsEnabled(true);
    SyncServer(true);
    StartNotificationsInternal();
    callback(true);
}

void NotificationManager::DontUse() {
    SetIsEnabled(false);
    SyncServer(false);
    // Reminders that are already scheduled would otherwise still appear.
    LocalNotifications::CancelAll();
}

void NotificationManager::IsSystemEnabled(const engine::Event<bool>& callback) {
    callback(DeviceNotifications::Get().AreEnabled());
}

bool NotificationManager::IsCertainChannelEnabled(NotificationType type) {
    return LocalNotifications::IsCertainChannelEnabled(type);
}

void NotificationManager::OpenSettingsInCertainChannel(NotificationType type,
                                                       engine::Event<bool, NotificationType> callback) {
    if (instance) {
        instance->openCertainChannelCallback = std::move(callback);
        // Remembered so that Resume() knows which channel to check for the callback.
        instance->certainChannelNotType = type;
    }
    DeviceNotifications::Get().GoToCertainChannel(LocalNotifications::GetChannelId(type));
}

void NotificationManager::OnUpdate() { DeviceNotifications::Get().Update(); }

void NotificationManager::OnAppPaused(bool isPaused) {
    if (!isPaused) return Resume();
    // Reminders need the player's consent, a finished or inactive tutorial, and an account to read
    // the times from.
    if (IsEnabled() && !net::TutorialManager::IsTutorialActive() && net::Account::Instance)
        LocalNotifications::UpdateNotifications();
}

void NotificationManager::Resume() {
    // The player is back, so the reminders scheduled on pausing are obsolete.
    LocalNotifications::CancelAll();
    // Refreshed before the callbacks, because the player may have changed the permission while
    // away.
    availableNow = DeviceNotifications::Get().AreEnabled();
    // Reading and clearing the flag in one step makes an ordinary return later skip this block.
    if (std::exchange(isWaitingForSettings, false)) {
        SetIsEnabled(availableNow);
        SyncServer(availableNow);
        if (availableNow) StartNotificationsInternal();
        // The member is emptied before the call, so a callback that starts another TryUse() can
        // store a new one without losing it.
        std::exchange(openSettingsCallback, {})(availableNow);
    }
    if (openCertainChannelCallback)
        std::exchange(openCertainChannelCallback, {})(IsCertainChannelEnabled(certainChannelNotType),
                                                      certainChannelNotType);
}

}  // namespace shell
