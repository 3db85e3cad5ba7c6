/*
 * Declares a settings screen with three pages, of which a slider selects one. The public UI
 * methods answer taps, and the private ones bind, fill and refresh the controls. Apart from
 * currentMode the fields are controls that mirror a state kept elsewhere: in the application
 * settings, the sound and notification managers or the account.
 */
#pragma once

#include "engine/text/Text.h"
#include "foundation/settings/NotificationType.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"
#include "ui/controls/UIToggle.h"
#include "ui/controls/UIToggleSlider.h"
#include "ui/controls/WrittenText.h"

namespace shell {

// The settings for graphics, sound, the account and notifications. Changes take effect immediately.
class UISettingsControl : public ui::UIControl {
public:
    // The values double as slider positions and page numbers (0, 1, 2), so a new order must be
    // matched in TabChangedHandler().
    enum class ViewMode { Main, Account, Notifications };
    BOOST_DESCRIBE_NESTED_ENUM(ViewMode, Main, Account, Notifications)

    void UIToggleMusic();
    void UIToggleSFX();
    void UIToggleNotifications();
    // Takes the name of a NotificationType. Called before the tap changes the setting.
    void UIToggleCertainNotification(const std::string& name);
    void UIChangeLanguage();
    void UISetName();
    void UIDeleteAccount();
    void UICancelDeletionAccount();
    void UILogOut();
    void UIShowSupportDesk();
    void UIPrivacyPolicy();
    void UITermsOfUse();
    void UISocialRU();
    void UISocialAll();
    void ClickUpdateVersion();

    void OnStart() override;

private:
    void BindSettings();
    void UpdateData();
    void UpdateNotificationToggles();
    void TabChangedHandler(int index);
    void HandleEventAccountUpdated();
    // Both callers check HasNewVersion() first.
    void ShowUpdate();
    // Also runs once at the start, through UpdateData().
    void LocalizeHandler();
    void ShowFrameRate(bool isHigh);
    static void CertainNotificationCallback(bool isEnabled, foundation::NotificationType type);

    engine::Ref<ui::UIToggleSlider> toggleSlider;
    engine::Ref<engine::SceneObject> mainPage, accontPage, notificationsPage;
    ViewMode currentMode = ViewMode::Main;

    // The first three are bound to settings in BindSettings(). toggleMusic and toggleSFX are not;
    // their taps go through the sound manager.
    engine::Ref<ui::UIToggle> toggleQuality, toggleFrameRate, toggleScreenTimeout, toggleMusic, toggleSFX;
    // A slider and not a toggle, because it picks an index instead of on or off.
    engine::Ref<ui::UIToggleSlider> toggleResolution;
    engine::Ref<engine::SceneObject> resolutionItem, itemSocialRU, itemSocialAll;
    engine::Ref<engine::Text> frameRate, languageText, versionText;

    ui::WrittenText usernameText;
    engine::Ref<engine::Text> idText, updateCaptionText, updateMessageText;
    // The heading above the services that can be linked; hidden if there are none.
    engine::Ref<engine::SceneObject> linkHeader;
    // itemLogOut needs a linked service and itemUpdate a new version. Of the two deletion buttons,
    // exactly one is active after an account update.
    engine::Ref<engine::SceneObject> itemLogOut, deletionButton, cancelDeletionButton, itemUpdate;
    // Gets a target time only while the account is marked for deletion.
    engine::Ref<ui::UITimer> deletionTimer;

    // The first is the main switch; the other five are hidden while it is off.
    engine::Ref<ui::UIToggle> toggleNotifications, togglePushNotifications, toggleArenaNotifications,
        toggleBalloonNotifications, toggleDailyNotifications, toggleChestNotifications;

    ENGINE_CLASS(UISettingsControl, (ui::UIControl),
                 (toggleSlider, mainPage, accontPage, notificationsPage, currentMode, toggleQuality,
                  toggleFrameRate, toggleScreenTimeout, toggleMusic, toggleSFX, toggleResolution,
                  resolutionItem, itemSocialRU, itemSocialAll, frameRate, languageText, versionText,
                  usernameText, idText, updateCaptionText, updateMessageText, linkHeader, itemLogOut,
                  deletionButton, cancelDeletionButton, itemUpdate, deletionTimer, toggleNotifications,
                  togglePushNotifications, toggleArenaNotifications, toggleBalloonNotifications,
                  toggleDailyNotifications, toggleChestNotifications, UIToggleMusic, UIToggleSFX,
                  UIToggleNotifications, UIToggleCertainNotification, UIChangeLanguage, UISetName,
                  UIDeleteAccount, UICancelDeletionAccount, UILogOut, UIShowSupportDesk, UIPrivacyPolicy,
                  UITermsOfUse, UISocialRU, UISocialAll, ClickUpdateVersion))
};

}  // namespace shell
