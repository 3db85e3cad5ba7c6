/*
 * Finds players and invites them to the clan. The dialog switches between two panels of one type:
 * one with an input field searches for the typed text, the other requests recommendations with an
 * empty text. Once a search is sent, Search() clears the rows and blocks the input until
 * ShowProfiles() fills the list from the reply. Each row sends its own invitation and keeps a
 * local mark of it until the request is refused.
 */
#include "meta/clans/SearchProfileDialog.h"

#include "engine/types/DefineType.h"
#include "meta/clans/ClanInviteDialog.h"
#include "meta/profile/OpenProfile.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/chat/ChatManager.h"
#include "net/clans/ClanInfo.h"

using net::Account;

namespace meta {

ENGINE_TYPE(SearchProfileItem);
ENGINE_TYPE(SearchPanel);
ENGINE_TYPE(SearchProfileDialog);

void SearchProfileItem::Init(const std::shared_ptr<net::Profile>& profile, bool isRecommended) {
    Profile = profile;
    Recommended = isRecommended;
    isInvitedHere = false;
    UpdateData();
}

void SearchProfileItem::ShowInvited(bool isInvited) {
    inviteButton->SetActive(!isInvited);
    okObject->SetActive(isInvited);
}

void SearchProfileItem::UpdateData() {
    profileItem->UpdateData(*Profile);
    idText->SetText("id: " + Profile->id);
    // The local mark comes before the clan's data, which may not contain the new invitation yet.
    if (isInvitedHere) return ShowInvited(true);
    const auto [isPossible, isInvited, isMember] = net::ClanInfo::CanInviteToMyClan(*Profile);
    inviteButton->SetActive(isPossible);
    okObject->SetActive(isInvited || isMember);
}

void SearchProfileItem::ClickInvite() {
    // The row may be gone when the callbacks run, so both test this reference. The profile and its
    // source are captured separately, so a successful invitation is reported even without the row.
    const engine::Ref<SearchProfileItem> row(this);
    const auto sent = [row] {
        if (!row) return;
        row->isInvitedHere = true;
        row->ShowInvited(true);
    };
    const auto answered = [row, profile = Profile,
                           from = Recommended ? "Recommended" : "Search"](bool isInvited) {
        if (isInvited) {
            REPORT(ClanInvite, *profile, from);
        } else if (row) {
            row->isInvitedHere = false;
            row->UpdateData();
        }
    };
    ClanInviteDialog::Invite(Profile, sent, {nullptr, answered});
}

void SearchProfileItem::ClickInfo() { OpenProfile(Profile->id, *this); }

void SearchPanel::OnCreated() {
    BaseView::OnCreated();
    UpdateSearchState(false);
    if (input) input->ended.Add(this, [this](const std::string&) { ClickSearch(); });
}

void SearchPanel::UpdateSearchState(bool isSearching) {
    pauseElement->SetActive(isSearching);
    if (!input) return;
    searchButton->SetInteractable(!isSearching);
    inputCanvasGroup->SetInteractable(!isSearching);
}

void SearchPanel::Search(const std::string& text) {
    const engine::Event<const net::ChatManager::Profiles&> found(
        this, [this](const net::ChatManager::Profiles& profiles) { ShowProfiles(profiles); });
    const auto& account = Account::Instance;
    const bool isSent = account && account->chatManager->FindPlayersForInvite(text, found, text.empty());
    // Retry for recommendations only. To search for a typed text, the player has to tap again.
    isWaiting = !isSent && !input;
    if (!isSent) return;
    // Stored only for a search that was sent, so that ClickSearch() lets the player repeat one
    // that wasn't.
    lastSearchValue = text;
    contentRect->DismissAll();
    items.clear();
    emptyMessage->SetActive(false);
    UpdateSearchState(true);
}

void SearchPanel::OnUpdate() {
    // Tries again at each update until a request is sent; Search() then clears the flag.
    if (isWaiting) Search("");
}

void SearchPanel::ShowProfiles(const std::vector<std::shared_ptr<net::Profile>>& profiles) {
    items = contentRect->Sync(*itemTemplate, profiles, [this](SearchProfileItem& row, const auto& profile) {
        row.Init(profile, !input);
    });
    emptyMessage->SetActive(profiles.empty());
    UpdateSearchState(false);
}

void SearchPanel::ClickSearch() {
    const std::string text = input ? input->GetText() : "";
    // Ending the edit and then tapping the button sends one request, as the text is unchanged.
    // Before the first search the nullopt differs from any string, so even an empty text is sent.
    if (text != lastSearchValue) Search(text);
}

void SearchPanel::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    for (SearchProfileItem* const item : items) item->UpdateData();
}

void SearchProfileDialog::OnStart() {
    ShowTop();
    REPORT(ShowInviteDialog);
}

void SearchProfileDialog::ShowTop() {
    searchPanel->SetActive(false);
    bestSearchPanel->SetActive(true);
    // Asks for recommendations at each return to this page, as Search() doesn't compare with the
    // last text.
    bestSearchPanel->Search("");
}

void SearchProfileDialog::ShowSearch() {
    bestSearchPanel->SetActive(false);
    searchPanel->SetActive(true);
}

}  // namespace meta
