/*
 * Sends the deletion request, shows a waiting state on the button, and closes the dialog only if
 * the server accepts.
 */
#include "shell/popups/UIDeletionConfirmDialog.h"

#include "engine/types/DefineType.h"
#include "net/link/TCPConnection.h"
#include "net/requests/ProfileRequests.h"
#include "shell/main/MainController.h"

namespace shell {

ENGINE_TYPE(UIDeletionConfirmDialog);

void UIDeletionConfirmDialog::ClickConfirm() {
    // Also keeps a second click from sending the deletion twice while the first request is
    // pending.
    if (net::TCPConnection::Instance->HasAnyRequests()) return;
    button->SetWaiterActive(true);
    net::ServerRequest::DeleteAccount({this, [this] { TakeAnswer(true); }},
                                      {this, [this] { TakeAnswer(false); }});
}

void UIDeletionConfirmDialog::TakeAnswer(bool isAccepted) {
    button->SetWaiterActive(false);
    // After a refusal the dialog stays open with its button restored, so the player can retry.
    if (!isAccepted) return;
    // The player knows about the deletion, and needs no reminder in this session.
    if (const auto& main = MainController::Instance) main->showCancelAccountDeletionDialog = false;
    Hide();
}

}  // namespace shell
