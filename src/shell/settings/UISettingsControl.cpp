/*
 * Connects the settings screen to the stored settings, the sound and notification managers, the
 * account and the server. OnStart() binds the controls, fills them once and then subscribes, so
 * that later changes of the account, the language or the frame rate refresh the parts that show
 * them. The controls in BindSettings() are tied directly to a setting, while music, sound effects
 * and the main notification switch go through their managers. Taps arrive in the UI methods, which
 * change a state, open a dialog or an address, or send a request.
 */
#include "shell/settings/UISettingsControl.h"

#include <algorithm>

#include "base/text/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/OpenAddress.h"
#include "foundation/audio/SoundManager.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/ApplicationSettings.h"
#include "meta/profile/UISetNameControl.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/account/Profile.h"
#include "net/link/Deployment.h"
#include "net/requests/ProfileRequests.h"
#include "net/social/SocialManager.h"
#include "net/social/UIUnlinkAccountDialog.h"
#include "shell/notices/NotificationManager.h"
#include "shell/popups/UIDeletionConfirmDialog.h"
#include "shell/settings/UpdateMessage.h"
#include "ui/controls/NameValidators.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/ChangeLanguageDialog.h"
#include "widgets/INavigation.h"

namespace Settings = foundation::ApplicationSettings;
using foundation::NotificationType;
using foundation::SoundManager;
using net::Account;

namespace shell {

ENGINE_TYPE(UISettingsControl);

namespace {

engine::Localization& GetLocalization() { return engine::Engine::Get().localization; }

// GetService() may return null, and such a service counts as no match, so the condition only ever
// sees real ones. A condition that always returns true therefore asks whether there is any service
// at all.
template <class Condition>
bool IsAnyService(const Condition& condition) {
    using net::SocialManager;
    return std::ranges::any_of(base::EnumEntries<SocialManager::ServiceEnum>, [&](const auto& entry) {
        const auto* const service = SocialManager::GetService(entry.value);
        return service && condition(*service);
    });
}

}  // namespace

void UISettingsControl::OnStart() {
    BindSettings();
    UpdateData();
    // The events report only later changes, so the handlers are also called once by hand for the
    // initial state.
    HandleEventAccountUpdated();
    ShowFrameRate(Settings::IsHighFrameRate.Value());
    Settings::IsHighFrameRate.EventValueChanged.Add<&UISettingsControl::ShowFrameRate>(this);
    GetLocalization().languageChanged.Add<&UISettingsControl::LocalizeHandler>(this);
    net::Events::EventAccountUpdated.Add<&UISettingsControl::HandleEventAccountUpdated>(this);
    toggleSlider->OnValueChanged.Add<&UISettingsControl::TabChangedHandler>(this);
    toggleSlider->SetSlider(static_cast<int>(currentMode), false, false);
    // Selects the first page directly instead of relying on the slider to raise OnValueChanged.
    TabChangedHandler(static_cast<int>(currentMode));
}

void UISettingsControl::BindSettings() {
    toggleQuality->SetData(&Settings::IsUltraQuality);
    toggleFrameRate->SetData(&Settings::IsHighFrameRate);
    toggleResolution->SetData(&Settings::ResolutionIndex);
    toggleScreenTimeout->SetData(&Settings::SleepTimeout);
    togglePushNotifications->SetData(&Settings::IsNotificationPushEnabled);
    toggleArenaNotifications->SetData(&Settings::IsNotificationArenaEnabled);
    toggleBalloonNotifications->SetData(&Settings::IsNotificationBalloonEnabled);
    toggleDailyNotifications->SetData(&Settings::IsNotificationDailyEnabled);
    toggleChestNotifications->SetData(&Settings::IsNotificationChestEnabled);
}

void UISettingsControl::UpdateData() {
    idText->SetText("ID: " + Account::Instance->id);
    const SoundManager* const sounds = SoundManager::GetInstance();
    toggleMusic->SetIsOn(sounds && sounds->MusicActive());
    toggleSFX->SetIsOn(sounds && sounds->SFXActive());
    UpdateNotificationToggles();
    // Here it is enough that a service exists; it need not be linked.
    linkHeader->SetActive(IsAnyService([](const auto&) { return true; }));
    LocalizeHandler();
    resolutionItem->SetActive(true);
}

// Shows what NotificationManager reports, not what was tapped. The five separate toggles are
// visible only while notifications as a whole are on.
void UISettingsControl::UpdateNotificationToggles() {
    const bool isEnabled = NotificationManager::IsEnabled();
    toggleNotifications->SetIsOn(isEnabled);
    for (const auto& toggle : {togglePushNotifications, toggleArenaNotifications, toggleBalloonNotifications,
                               toggleDailyNotifications, toggleChestNotifications})
        toggle->SetActive(isEnabled);
}

// The order of pages must match ViewMode: index 1 shows accontPage and hides the other two. An
// index outside 0 to 2 leaves the pages as they are.
void UISettingsControl::TabChangedHandler(int index) {
    const auto& pages = {mainPage, accontPage, notificationsPage};
    currentMode = static_cast<ViewMode>(index);
    if (index < 0 || index >= static_cast<int>(pages.size())) return;
    for (int i = 0; const auto& page : pages) page->SetActive(i++ == index);
}

void UISettingsControl::HandleEventAccountUpdated() {
    const Account& account = *Account::Instance;
    usernameText->SetText(account.profile->name);
    account.profile->AdjustTextForList(usernameText);
    const bool isLeaving = account.IsAccountMarkForDeletion();
    // There is a time to count down to only while the account is marked for deletion. The button
    // for deleting then gives way to the one for cancelling.
    if (isLeaving) deletionTimer->SetTargetTime(account.DeletionTime());
    deletionButton->SetActive(!isLeaving);
    cancelDeletionButton->SetActive(isLeaving);
    itemLogOut->SetActive(IsAnyService([](const auto& service) { return service.IsLinked(); }));
    itemUpdate->SetActive(account.HasNewVersion());
    if (account.HasNewVersion()) ShowUpdate();
}

// Runs on account updates and also on a change of language, because the caption is a translated
// term. Its "{0}" stands for the new version.
void UISettingsControl::ShowUpdate() {
    const Account& account = *Account::Instance;
    const auto caption =
        foundation::Terms::Translate("UPDATE_AVAILABLE", "{0}", account.AvailableUpdateVersion);
    // A missing or empty translation leaves the caption as it was.
    if (caption && !caption->empty()) updateCaptionText->SetText(*caption);
    const auto message = ReadUpdateMessage();
    updateMessageText->GetSceneObject().SetActive(message.has_value());
    if (message) updateMessageText->SetText(*message);
}

void UISettingsControl::LocalizeHandler() {
    // The upper-case form, such as "RU" for "ru", is what the name lookup and the comparison below
    // work with.
    const std::string code = ui::ToUpperCase(GetLocalization().GetLanguage());
    const auto name = widgets::GetLanguageName(code);
    if (Settings::IsDebugActive.Value())
        engine::LogInfo("Change language. Code " + code + " language " + name.value_or(""));
    if (name) languageText->SetText(ui::ToUpperCase(*name));
    versionText->SetText(foundation::Terms::Say("VERSION") + " " + engine::Engine::Get().version);
    // A lost connection removes the account a moment before this screen is destroyed.
    const auto& account = Account::Instance;
    if (!account) return;
    const bool isRussian = code == "RU";
    // At most one of the two items is shown: the first for "RU", the second for other languages,
    // and neither if SocialLinksEnabled is false.
    itemSocialRU->SetActive(account->SocialLinksEnabled && isRussian);
    itemSocialAll->SetActive(account->SocialLinksEnabled && !isRussian);
    if (account->HasNewVersion()) ShowUpdate();
}

void UISettingsControl::ShowFrameRate(bool isHigh) { frameRate->SetText(isHigh ? "60 Hz" : "30 Hz"); }

void UISettingsControl::UIToggleMusic() {
    // Toggled first, since the manager is given the new state. Without a manager only the switch
    // changes.
    toggleMusic->Toggle();
    if (SoundManager* const sounds = SoundManager::GetInstance()) sounds->SetMusicActive(toggleMusic->IsOn());
}

void UISettingsControl::UIToggleSFX() {
    toggleSFX->Toggle();
    if (SoundManager* const sounds = SoundManager::GetInstance()) sounds->SetSFXActive(toggleSFX->IsOn());
}

// Switching on needs permission, so the toggle stays off until TryUse() reports that it is
// allowed; a refusal leaves the screen unchanged. Switching off takes effect at once.
void UISettingsControl::UIToggleNotifications() {
    if (!toggleNotifications->IsOn())
        return NotificationManager::TryUse({this, [this](bool isAllowed) {
                                                if (isAllowed) UpdateNotificationToggles();
                                            }});
    NotificationManager::DontUse();
    UpdateNotificationToggles();
}

void UISettingsControl::UIToggleCertainNotification(const std::string& name) {
    const auto type = base::EnumFromName<NotificationType>(name);
    if (!type) throw std::invalid_argument("There is no notification " + name);
    if (*type == NotificationType::NOTIFICATION_PUSH) {
        // The setting still has its old value, so the opposite is what the player wants. If it is
        // off and PushEnabled is false, true is sent; if PushEnabled is true already, no request
        // is needed.
        const bool isWanted = !Settings::IsNotificationPushEnabled.Value();
        if (Account::Instance->PushEnabled != isWanted) net::ServerRequest::SetPushEnabled(isWanted);
    } else if (!NotificationManager::IsCertainChannelEnabled(*type)) {
        // The callback is static and has no owner. It touches only the settings, so it doesn't
        // need this screen to be open when it is called.
        NotificationManager::OpenSettingsInCertainChannel(*type, {nullptr, CertainNotificationCallback});
    }
}

// The tap has changed the setting already. Changes it back if the device still forbids the channel.
void UISettingsControl::CertainNotificationCallback(bool isEnabled, NotificationType type) {
    foundation::BoolParam& setting = Settings::GetNotification(type);
    if (!isEnabled) setting.SetValue(!setting.Value());
}

void UISettingsControl::UIChangeLanguage() { widgets::ChangeLanguageDialog::OpenForInterface(); }

void UISettingsControl::UISetName() {
    ui::UIControlStack::GetActive()->Create<meta::UISetNameControl>(ui::DialogMode::Popup).From = "Settings";
}

void UISettingsControl::UIDeleteAccount() {
    ui::UIControlStack::GetActive()->Create<UIDeletionConfirmDialog>(ui::DialogMode::Popup);
}

// Only sends the request. The deletion buttons are switched in HandleEventAccountUpdated().
void UISettingsControl::UICancelDeletionAccount() { net::ServerRequest::CancelDelete(); }

void UISettingsControl::UILogOut() {
    ui::UIControlStack::GetActive()->Create<net::UIUnlinkAccountDialog>(ui::DialogMode::Popup);
}

void UISettingsControl::UIShowSupportDesk() {
    // Without a navigation object the tap does nothing.
    if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
        navigation->StartSupportDesk(false);
}

// The addresses of these two pages are translated terms, so they can differ by language.
void UISettingsControl::UIPrivacyPolicy() { foundation::OpenAddress(foundation::Terms::Say("PRIVACY_URL")); }
void UISettingsControl::UITermsOfUse() { foundation::OpenAddress(foundation::Terms::Say("EULA_URL")); }
void UISettingsControl::UISocialRU() { foundation::OpenAddress(net::GetDeployment().socialPageRU); }
void UISettingsControl::UISocialAll() { foundation::OpenAddress(net::GetDeployment().socialPageAll); }

// The choice is made at compile time: builds for Apple platforms open Url_iOS, and all others, not
// just Android, open Url_Android.
void UISettingsControl::ClickUpdateVersion() {
#ifdef __APPLE__
    const std::string& address = Account::Instance->Url_iOS;
#else
    const std::string& address = Account::Instance->Url_Android;
#endif
    foundation::OpenAddress(address, foundation::AddressKind::Update);
}

}  // namespace shell
