#include "meta/profile/OpenProfile.h"

#include "engine/scene/Component.h"
#include "meta/profile/UIProfileDialog.h"
#include "net/account/ProfileFullInfo.h"
#include "net/link/TCPConnection.h"
#include "net/requests/ProfileRequests.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

void OpenProfile(std::string_view id, engine::Component& row, TypeOpen from) {
    if (net::TCPConnection::Instance->HasAnyRequests()) return;
    net::ServerRequest::GetFullProfile(
        id, {&row, [&row, from](const std::shared_ptr<net::ProfileFullInfo>& info) {
                 if (row.IsActive()) ShowProfile(info, from);
             }});
}

void ShowProfile(const std::shared_ptr<net::ProfileFullInfo>& info, TypeOpen from) {
    ui::UIControlStack::GetActive()->Show<UIProfileDialog>(ui::DialogMode::Popup,
                                                           [&](UIProfileDialog& dialog) {
                                                               dialog.TypeOpenProfile = from;
                                                               dialog.Init(info);
                                                           });
}

void ShowOwnProfile() {
    ui::UIControlStack::GetActive()->Show<UIProfileDialog>(ui::DialogMode::Popup,
                                                           [](UIProfileDialog& dialog) { dialog.Init(); });
}

}  // namespace meta
