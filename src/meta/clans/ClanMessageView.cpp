/*
 * Shows the clan's notice, lets the leader edit it in place and lets the player confirm having
 * read it. Data flows in through OnUpdateData(), which does nothing while isIgnoreUpdateData is
 * set, so an update cannot overwrite what the leader is typing. An edit runs from PressEdit() and
 * ClickEdit() to SaveMessage(), which either goes back to the clan's text or sends the new one.
 */
#include "meta/clans/ClanMessageView.h"

#include "engine/input/Input.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Utils.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/clans/Clan.h"
#include "net/requests/ClanRequests.h"
#include "ui/controls/KeyController.h"
#include "ui/controls/NameValidators.h"

using net::Account;

namespace meta {

ENGINE_TYPE(ClanMessageView);

void ClanMessageView::OnStart() {
    BaseView::OnStart();
    // The field also displays the notice, so it takes input only between ClickEdit() and
    // SaveMessage().
    messageInput->SetInteractable(false);
    messageInput->SetValidator(ui::MessageValidator);
    messageInput->ended.Add<&ClanMessageView::SaveMessage>(this);
}

void ClanMessageView::SetViewed(bool isViewed) {
    okButton->SetActive(!isViewed);
    viewedPanel->SetActive(isViewed);
}

void ClanMessageView::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto& clan = Account::Instance->clan;
    if (isIgnoreUpdateData || !clan) return;
    const bool isLeader = Account::Instance->ClanRank() == net::ClanRankEnum::LEADER;
    editButton->SetActive(isLeader);
    const std::string text = clan->noticeText.value_or("");
    // An empty time and "0" both mean that there is no time to show.
    const bool hasTime = !clan->noticeTimeString.empty() && clan->noticeTimeString != "0";
    timeAgoText->GetSceneObject().SetActive(hasTime);
    if (hasTime) {
        const std::string ago = foundation::Utils::FormatTimeAgo(clan->noticeTime);
        timeAgoText->SetText(ago.empty() ? "0 m" : ago);
    }
    if (messageInput->GetText() != text) messageInput->SetText(text);
    emptyMessage->SetActive(text.empty());
    SetViewed(!net::IsClanNoticeNew());
}

void ClanMessageView::ClickOk() {
    const auto& account = Account::Instance;
    if (!account || !account->clan) return;
    // Stores the time of the notice instead of a plain flag, which ties the confirmation to this
    // one notice.
    account->SetCached(net::ConfirmedNoticeKey, std::string_view(account->clan->noticeTimeString));
    UpdateData(true);
    net::Events::ClanMessageOkPressed();
}

// Notes whether this press has just ended the editing. If so, ClickEdit() must not start it again.
void ClanMessageView::PressEdit() { isEndedByPress = endFrame == engine::Engine::Get().time.frames; }

void ClanMessageView::ClickEdit() {
    if (isEndedByPress) return;
    isIgnoreUpdateData = true;
    inputFieldSavedMessage = messageInput->GetText();
    okButton->SetActive(false);
    viewedPanel->SetActive(false);
    emptyMessage->SetActive(false);
    scrollView->SetEnabled(false);
    messageInput->SetInteractable(true);
    messageInput->Activate();
}

void ClanMessageView::SaveMessage(const std::string& text) {
    // Ignores an end of input that no edit has started. The flag must be cleared before
    // UpdateData(), which would otherwise leave the view as it is.
    if (!std::exchange(isIgnoreUpdateData, false)) return;
    // If the press on the edit button ends the input, PressEdit() finds the same frame number, say
    // 500 and 500, and ClickEdit() then does nothing.
    endFrame = engine::Engine::Get().time.frames;
    messageInput->SetInteractable(false);
    scrollView->SetEnabled(true);
    // Discard the text if the leader has pressed the back key or left the page.
    if (text == inputFieldSavedMessage || !IsActive() ||
        engine::Engine::Get().input.IsPressed(ui::KeyController::escape))
        return UpdateData(true);
    SetViewed(false);
    // The view is updated when the server sends the notice back with the clan's data.
    net::ServerRequest::ClanNotice(text);
}

}  // namespace meta
