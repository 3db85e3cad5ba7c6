/*
 * Asks for the text of a clan invitation and sends it once the dialog has finished hiding. Invite
 * attaches the sending to HideCompleteEvent; the invite button only sets Success and hides, so
 * closing the dialog in another way sends nothing. The text is stored on each change and offered
 * again next time.
 */
#include "meta/clans/ClanInviteDialog.h"

#include "engine/storage/Preferences.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/StoredValues.h"
#include "net/requests/ClanRequests.h"
#include "ui/controls/NameValidators.h"
#include "ui/dialogs/UIControlStack.h"

using foundation::GetPreferences;

namespace meta {

ENGINE_TYPE(ClanInviteDialog);

namespace {

// The default text. Translated only once, so it stays the same if the player changes the language.
const std::string& DefaultMessage() {
    static const std::string message =
        engine::Engine::Get().localization.Translate("CLAN/WELCOME_OTHER_CLAN").value_or("");
    return message;
}

}  // namespace

void ClanInviteDialog::Invite(const std::shared_ptr<net::Profile>& profile, std::function<void()> sent,
                              net::ServerRequest::Agreed answered) {
    // Holds its own copies, because it runs long after Invite has returned.
    const auto send = [profile, sent = std::move(sent), answered = std::move(answered)](UIControl& control) {
        const auto& hidden = static_cast<ClanInviteDialog&>(control);
        if (!hidden.Success) return;
        // "sent" is called before the request is made; "answered" is handed on to the request.
        sent();
        net::ServerRequest::ClanInvite(profile->id, hidden.Message(), answered);
    };
    ui::UIControlStack::GetActive()->Show<ClanInviteDialog>(ui::DialogMode::Popup,
                                                            [&](ClanInviteDialog& dialog) {
                                                                dialog.Init(profile);
                                                                dialog.HideCompleteEvent.Add(nullptr, send);
                                                            });
}

void ClanInviteDialog::Init(const std::shared_ptr<net::Profile>& profile) {
    Profile = profile;
    profileItem->UpdateData(*profile);
}

std::string ClanInviteDialog::SavedText() {
    // Tests for the key, not for an empty text, so a message the player has cleared stays cleared
    // instead of turning back into the default.
    return GetPreferences().Has(KEY) ? GetPreferences().GetString(KEY) : DefaultMessage();
}

void ClanInviteDialog::Save(const std::string& text) { GetPreferences().SetString(KEY, text); }

void ClanInviteDialog::OnEnabled() {
    UIControl::OnEnabled();
    // Filled in before Save is attached, so merely showing the default doesn't store it as the
    // player's own text.
    messageInput->SetText(SavedText());
    messageInput->SetValidator(ui::MessageValidator);
    messageInput->changed.Add<&ClanInviteDialog::Save>(this);
}

void ClanInviteDialog::OnDisabled() {
    messageInput->changed.Remove<&ClanInviteDialog::Save>(this);
    UIControl::OnDisabled();
}

void ClanInviteDialog::UiOnInviteClick() {
    // Has to be set before Hide, since the handler reads it when the hiding is complete.
    Success = true;
    Hide();
}

}  // namespace meta
