/*
 * Fetches the login data for the entered text and connects with it, started by a click or the
 * enter key.
 */
#include "shell/popups/UIChangeAccountControl.h"

#include "engine/input/Input.h"
#include "engine/types/DefineType.h"
#include "net/link/TCPConnection.h"
#include "net/requests/AdministrativeRequests.h"

namespace shell {

ENGINE_TYPE(UIChangeAccountControl);

void UIChangeAccountControl::OnUpdate() {
    constexpr int enter = 13;
    // The flag lets the key, which may be held for several frames, trigger just one request.
    if (isEnterNameDone || input->IsBeingEdited() || !engine::Engine::Get().input.IsPressed(enter)) return;
    isEnterNameDone = true;
    UIClick();
}

void UIChangeAccountControl::UIClick() {
    const auto connect = [](const std::string& login, const std::string& pass) {
        if (!login.empty() && !pass.empty()) net::TCPConnection::Instance->ConnectWithAccount(login, pass);
    };
    // Has no owner and captures nothing, so the reply doesn't need the dialog, which hides at
    // once.
    net::ServerRequest::GetAuthData(input->GetText(), {nullptr, connect});
    Hide();
}

}  // namespace shell
