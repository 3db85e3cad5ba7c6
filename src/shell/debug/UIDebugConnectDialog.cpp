/*
 * Suggests an address at the start, and on OK saves the typed one and connects to it.
 */
#include "shell/debug/UIDebugConnectDialog.h"

#include "engine/storage/Preferences.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/StoredValues.h"
#include "net/link/ServerPresets.h"

using foundation::GetPreferences;

namespace shell {

ENGINE_TYPE(UIDebugConnectDialog);

namespace {

constexpr char addressKey[] = "DebugServer";

}  // namespace

void UIDebugConnectDialog::OnStart() {
    const auto preset = net::FindServerPreset("Debugger");
    // The preset, joined as host:port, is only the default for when no address has been saved.
    inputField->SetText(
        GetPreferences().GetString(addressKey, preset.conHost + ":" + std::to_string(preset.conPort)));
}

void UIDebugConnectDialog::ClickOk() {
    Hide();
    const std::string& address = inputField->GetText();
    // Saved before connecting, so an address is suggested next time even if the connection fails.
    GetPreferences().SetString(addressKey, address);
    net::TCPConnection::Instance->ConnectToDebuggerServer(address);
}

}  // namespace shell
