/*
 * Fills the clan list's rows that hold no member: free places, the place that a higher level adds,
 * and places reserved for invited players. Both row types ask MayInvite() whether to show their
 * buttons, so rank and clan data decide what the player can do. The answer is taken when a row is
 * updated, so a later change of rank shows at the next update.
 */
#include "meta/clans/PageItems.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/clans/SearchProfileDialog.h"
#include "meta/profile/OpenProfile.h"
#include "net/account/Account.h"
#include "net/clans/ClanInfo.h"
#include "net/requests/ClanRequests.h"
#include "ui/dialogs/UIControlStack.h"

using net::Account;

namespace meta {

ENGINE_TYPE(EmptyMemberItem);
ENGINE_TYPE(InviteMemberItem);

namespace {

// Gives false while there is no account or no clan info yet.
bool MayInvite() {
    const auto& account = Account::Instance;
    return account && account->clanInfo && account->clanInfo->CanInvite(account->ClanRank());
}

}  // namespace

void EmptyMemberItem::SetPosition(int32_t place) { positionText->SetText(std::to_string(place + 1)); }

void EmptyMemberItem::UpdateData() {
    inviteButton->SetActive(Account::Instance->UseClanInvite && MayInvite() && !isFinalItem);
}

void EmptyMemberItem::SetLevelLimit(int32_t level) {
    // Nothing here sets this back, so the invite button stays hidden through later UpdateData()
    // calls.
    isFinalItem = true;
    const std::string number = std::to_string(level);
    // Without a translation, level 7 gives "LEVEL 7 REQUIRED".
    messageText->SetText(foundation::Terms::Translate("CLAN/LEVEL_REQUIRED", "{level}", number)
                             .value_or("LEVEL " + number + " REQUIRED"));
    UpdateData();
}

void EmptyMemberItem::ClickInvite() {
    ui::UIControlStack::GetActive()->Create<SearchProfileDialog>(ui::DialogMode::Fullscreen);
}

void InviteMemberItem::UpdateData(const net::InviteMemberInfo& invite, int32_t place) {
    target = invite.Target;
    positionText->SetText(std::to_string(place + 1));
    profileItem->UpdateData(*target);
    removeButton->SetActive(MayInvite());
    waitingMark->SetActive(!MayInvite());
}

void InviteMemberItem::Click() { OpenProfile(target->id, *this); }

// Hides the button immediately, and shows it again if the server refuses.
void InviteMemberItem::ClickRemove() {
    removeButton->SetActive(false);
    net::ServerRequest::ClanInviteRemove(target->id, {this, [this](bool isRemoved) {
                                                          // The right to invite is checked again, as it may
                                                          // have changed during the request.
                                                          if (!isRemoved)
                                                              removeButton->SetActive(MayInvite());
                                                      }});
}

}  // namespace meta
