#include <fmt/format.h>
#include <sodium.h>

#include "base/diagnostics/Log.h"
#include "base/json/JsonExtensions.h"
#include "engine/Engine.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SealedTexts.h"
#include "engine/text/Localization.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/StoredValues.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/link/CrashReport.h"
#include "net/link/Deployment.h"
#include "net/link/ServerPresets.h"
#include "net/link/TCPConnection.h"
#include "net/requests/Replies.h"
#include "net/shell/IConnectionScreens.h"

namespace net {

using foundation::GetPreferences;
using foundation::GetSecrets;

namespace {

enum RefusalCode { WrongVersion = 1, WrongPassword = 2 };

// Returns a random GUID from the system's secure random source.
std::string MakeGuid() {
    uint8_t bytes[16];
    randombytes_buf(bytes, sizeof bytes);
    bytes[6] = static_cast<uint8_t>((bytes[6] & 0x0F) | 0x40);
    bytes[8] = static_cast<uint8_t>((bytes[8] & 0x3F) | 0x80);
    std::string guid;
    for (size_t i = 0; i < sizeof bytes; i++) {
        if (i == 4 || i == 6 || i == 8 || i == 10) guid += '-';
        guid += fmt::format("{:02x}", bytes[i]);
    }
    return guid;
}

// Returns the current offset of the local time from UTC, in seconds.
double OffsetFromUtc() {
    const auto now = foundation::Now();
    return std::chrono::duration<double>(foundation::ToLocal(now) - now).count();
}

// Whether an address from the server is a web or store page. Buttons open no other addresses.
bool IsPage(std::string_view address) {
    return address.starts_with("https://") || address.starts_with("http://") ||
           address.starts_with("market://");
}

void LoadMain() {
    if (const auto screens = foundation::ObjectExtensions::Find<IConnectionScreens>()) screens->LoadMain();
}

// Key suffixes: for the backup of a replaced log-in, and to mark a log-in that was never accepted.
constexpr const char* replacedLogin = "_Replaced";
constexpr const char* untriedLogin = "_Untried";

// Also stores the login in the secrets, in case the preferences get damaged: a guest has no other copy.
void StoreLogin(const TCPConnection& link, std::string_view login) {
    GetPreferences().SetString(link.LoginKey(), login);
    if (GetSecrets().Get(link.LoginKey()) != login) GetSecrets().Set(link.LoginKey(), login);
}

// Backs up the current log-in, because a guest has no other copy of it. If the server has never accepted it,
// an older backup is kept instead.
void KeepLogin(const TCPConnection& link) {
    auto& preferences = GetPreferences();
    if (!preferences.Has(link.LoginKey() + untriedLogin) ||
        !preferences.Has(link.LoginKey() + replacedLogin)) {
        preferences.SetString(link.LoginKey() + replacedLogin, link.GetLogin());
        GetSecrets().Set(link.PassKey() + replacedLogin, link.GetPass());
    }
    preferences.SetInt(link.LoginKey() + untriedLogin, 1);
}

// Restores the log-in from the backup. Returns false if there is none.
bool TakeBackLogin(const TCPConnection& link) {
    auto& preferences = GetPreferences();
    if (!preferences.Has(link.LoginKey() + untriedLogin) || !preferences.Has(link.LoginKey() + replacedLogin))
        return false;
    GetSecrets().Set(link.PassKey(), GetSecrets().Get(link.PassKey() + replacedLogin));
    StoreLogin(link, preferences.GetString(link.LoginKey() + replacedLogin));
    preferences.Delete(link.LoginKey() + replacedLogin);
    GetSecrets().Delete(link.PassKey() + replacedLogin);
    preferences.Delete(link.LoginKey() + untriedLogin);
    return true;
}

}  // namespace

std::string TCPConnection::GetLogin() const {
    const std::string login = GetPreferences().GetString(LoginKey());
    return login.empty() ? GetSecrets().Get(LoginKey()) : login;
}
std::string TCPConnection::GetPass() const { return GetSecrets().Get(PassKey()); }

void TCPConnection::SetLoginPass(std::string_view login, std::string_view pass) {
    if (HasLogin() && (login != GetLogin() || pass != GetPass())) KeepLogin(*this);
    // Store the password first. If the app is killed in between, a login without a password would be refused.
    GetSecrets().Set(PassKey(), pass);
    StoreLogin(*this, login);
    GetPreferences().SetInt("sendSystemInfo", 1);
    GetPreferences().SetInt("PushPermission", 1);
}

void TCPConnection::SetLoginPassNew() { SetLoginPass(MakeGuid(), MakeGuid()); }
void TCPConnection::DeleteLogin() {
    GetPreferences().Delete(LoginKey());
    GetSecrets().Delete(LoginKey());
}

void TCPConnection::OnAppPaused(bool) {
    autoConnect = true;
    // Players leave the game to free space on a full disk, and may not come back to this run.
    GetSecrets().Retry();
}

void TCPConnection::Auth(engine::Event<> success) {
    if (!HasLogin()) SetLoginPassNew();
    Command("Auth")
        .Add("version", engine::Engine::Get().version)
        .Add("name", GetLogin())
        .Add("pass", GetPass())
        .Add("gmt", OffsetFromUtc())
        .Add("locale", engine::Engine::Get().localization.GetLanguage())
        .Write([](base::JsonWriter& writer) {
            WriteObject(writer, "system", [&] { CrashReport::SaveShortSystemInfo(writer); });
        })
        .Send([this, success = std::move(success)](const base::JsonValue& reply) {
            TakeAuthReply(reply, success);
        });
}

void TCPConnection::TakeAuthReply(const base::JsonValue& reply, const engine::Event<>& success) {
    if (reply.Type() != base::JsonType::Object)
        throw std::runtime_error("The reply to the log-in is invalid");
    if (const auto error = reply.Find("error")) {
        const int32_t code = GetInt(*error, "code", int32_t{0});
        if (code == WrongPassword) return OnLogInRefused();
        if (code != WrongVersion) return OnDisconnected();
        std::string address;
        GetString(*error, "URL_Android", address);
        return OnWrongVersion(IsPage(address) ? address : GetDeployment().updateAddress);
    }
    const auto account = std::make_shared<Account>();
    Account::Instance = account;
    link->SetZipLimit(account->ZipLimit);
    account->UpdateData(reply, true);
    isAuthenticated = true;
    GetPreferences().Delete(LoginKey() + untriedLogin);
    StoreLogin(*this, GetLogin());
    // If the preferences were lost, reminders are switched on again, as for a new player.
    if (!GetPreferences().Has("PushPermission")) GetPreferences().SetInt("PushPermission", 1);
    success();
}

void TCPConnection::OnLogInRefused() {
    if (TakeBackLogin(*this)) {
        base::LogWarning("The server has refused the log-in. The previous one is used again");
        return Reconnect();
    }
    Close();
    if (const auto screens = foundation::ObjectExtensions::Find<IConnectionScreens>())
        screens->ShowLogInRefused();
}

void TCPConnection::ConnectWithNewAccount() {
    DeleteLogin();
    Reconnect();
}

void TCPConnection::ConnectWithAccount(const std::string& login, const std::string& pass) {
    Disconnect();
    UnloadScene();
    SetLoginPass(login, pass);
    LoadMain();
}

void TCPConnection::SwitchTo(std::string_view preset) { SwitchTo(FindServerPreset(preset)); }

void TCPConnection::SwitchTo(ServerSettings settings) {
    Disconnect();
    UnloadScene();
    Settings = std::move(settings);
    LoadMain();
}

void TCPConnection::ConnectToDebuggerServer(std::string_view address) {
    if (auto settings = ParseServerAddress(address)) return SwitchTo(*std::move(settings));
    base::LogError(fmt::format("Wrong address <{}>! Example 192.168.0.10:9092", address));
}

}  // namespace net
