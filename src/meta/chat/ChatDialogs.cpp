/*
 * Fills the ban popup with a button for each listed reason and runs the player search. A search
 * goes from ClickSearch(), which clears the old rows and locks the controls once the request is
 * accepted, to ShowFound(), which syncs the pooled rows and unlocks them. A tapped row raises
 * Clicked, and the dialog passes the profile on through onSelectProfile.
 */
#include "meta/chat/ChatDialogs.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "ui/controls/NameValidators.h"

namespace meta {

ENGINE_TYPE(ChatRulesDialog);
ENGINE_TYPE(ChatSelectBanDialog);
ENGINE_TYPE(SearchChatProfileItem);
ENGINE_TYPE(SearchChatProfileDialog);

void ChatSelectBanDialog::OnStart() {
    for (const net::TypeBan reason :
         {net::TypeBan::Spam, net::TypeBan::Scam, net::TypeBan::Abuse, net::TypeBan::Illegal}) {
        ui::UIButton& button = engine::Instantiate(buttonTemplate, rows.Get());
        button.GetSceneObject().SetActive(true);
        // The enumerator's own name becomes the label, so renaming a TypeBan value changes what
        // the moderator reads: Spam is shown as SPAM.
        const std::string name = ui::ToUpperCase(base::EnumName(reason));
        button.GetSceneObject().name = name;
        button.GetSceneObject().FindComponentBelow<engine::Text>()->SetText(name);
        button.eventClick.Set(this, [this, reason](ui::UIButton&) {
            onSelect(reason);
            Hide();
        });
    }
}

void SearchChatProfileItem::UpdateData(const std::shared_ptr<net::Profile>& newProfile) {
    profile = newProfile;
    profileItem->UpdateData(*profile);
    idText->SetText("id: " + profile->id);
}

void SearchChatProfileDialog::OnCreated() {
    input->ended.Add(this, [this](const std::string&) { ClickSearch(); });
    SetInteractableControls(true);
}

void SearchChatProfileDialog::ClickSearch() {
    const std::string text = input->GetText();
    if (text.empty() || text == searched) return;
    const bool isSent = net::Account::Instance->chatManager->FindPlayersForInvite(
        text, {this, [this](const net::ChatManager::Profiles& profiles) { ShowFound(profiles); }});
    if (!isSent) return;
    // Remembered only after the request was accepted, so a text that was refused can be searched
    // again.
    searched = text;
    contentRect->DismissAll();
    SetInteractableControls(false);
}

void SearchChatProfileDialog::ShowFound(const net::ChatManager::Profiles& profiles) {
    contentRect->Sync(*itemTemplate, profiles,
                      [this](SearchChatProfileItem& row, const std::shared_ptr<net::Profile>& profile) {
                          row.UpdateData(profile);
                          // Set() rather than Add(), because a pooled row can return in a later
                          // search and would otherwise report one tap several times.
                          row.Clicked.Set(this,
                                          [this](const net::Profile& chosen) { onSelectProfile(chosen); });
                      });
    SetInteractableControls(true);
}

void SearchChatProfileDialog::SetInteractableControls(bool isActive) {
    searchButton->SetWaiterActive(!isActive);
    searchButton->SetInteractable(isActive);
    input->SetInteractable(isActive);
}

}  // namespace meta
