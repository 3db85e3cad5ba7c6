/*
 * Shows the player's clan on an info page and, if their rank allows it, an editor page behind a
 * tab. Each data update checks again whether the clan is still theirs and whether they may edit
 * it, so the dialog closes or returns to the info page by itself.
 */
#include "meta/clans/ClanInfoDialog.h"

#include "engine/types/DefineType.h"
#include "meta/clans/ClanWindow.h"
#include "net/account/Account.h"
#include "net/clans/Clan.h"
#include "net/clans/ClanInfo.h"
#include "net/requests/ClanRequests.h"
#include "widgets/hints/ConfirmationHint.h"

using net::Account;

namespace meta {

ENGINE_TYPE(ClanInfoDialog);

void ClanInfoDialog::OnStart() {
    BaseView::OnStart();
    tabControl->SetSlider(0, false, false);
    tabControl->OnValueChanged.Add<&ClanInfoDialog::ShowTab>(this);
    ShowTab(0);
}

void ClanInfoDialog::ShowTab(int tab) {
    infoPage->SetActive(tab == 0);
    editorPage->SetActive(tab != 0);
}

void ClanInfoDialog::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const Account& account = *Account::Instance;
    // Close the dialog if the player has left this clan, or was expelled.
    const auto& shown = clanInfoView->ClanData();
    if (!account.clan || (shown && shown->id != account.clan->id)) {
        if (!IsHidden()) Hide();
        return;
    }
    const bool mayEdit = account.clanInfo && account.clanInfo->CanUpdateSettings(account.ClanRank());
    tabControl->GetSceneObject().SetActive(mayEdit);
    // The tabs are hidden now, so a player who has just lost the right to edit would otherwise be
    // stuck on the editor page.
    if (!mayEdit) ShowTab(0);
    clanInfoView->UpdateData(account.clan, true);
}

void ClanInfoDialog::OnClickLeave() {
    widgets::ConfirmationHint::Ask(*confirmationAnchor, {this, [this] { Leave(); }});
}

void ClanInfoDialog::Leave() {
    Hide(false);
    // The callback has no owner, as this dialog is already hiding. The window may be gone when the
    // answer comes, so it is looked up only then.
    net::ServerRequest::ClanLeave({nullptr, [] {
                                       if (ClanWindow::Instance) ClanWindow::Instance->UpdateItems();
                                   }});
    if (ClanWindow::Instance) ClanWindow::Instance->ForcedSwitchToStartPage();
}

}  // namespace meta
