/*
 * Counts down to the account's deletion and sends the cancellation when the player stops it.
 */
#include "shell/popups/UIDeletionCancelDialog.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/requests/ProfileRequests.h"

namespace shell {

ENGINE_TYPE(UIDeletionCancelDialog);

void UIDeletionCancelDialog::OnStart() {
    // Needs a logged-in account, as Instance isn't checked.
    deletionTimer->SetTargetTime(net::Account::Instance->DeletionTime());
}

void UIDeletionCancelDialog::ClickStop() {
    Hide();
    net::ServerRequest::CancelDelete();
}

}  // namespace shell
