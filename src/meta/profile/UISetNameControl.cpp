/*
 * Runs the dialog for changing a name, from the prefilled field to the server's answer.
 * CheckForValidName decides on each change of the text whether saving is enabled. UIClickOk then
 * strips emoji and sends the name, and TakeResult either raises completeEdit and hides the dialog
 * or opens an error popup. From must be set before the dialog starts, because it selects the text
 * shown and a stricter rule for the clan page.
 */
#include "meta/profile/UISetNameControl.h"

#include "base/diagnostics/Log.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/ProfileRequests.h"
#include "ui/controls/NameValidators.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/emoji/EmojiAssetManager.h"

namespace meta {

ENGINE_TYPE(UISetNameControl);
ENGINE_TYPE(UISetNameError);

namespace {

constexpr std::string_view clanSource = "Clan";

// Searches from the beginning after each removal, so parts that form when the text closes up go
// too: taking "ab" out of "aabb" leaves "ab", then nothing. The part must not be empty, or the
// loop would never end.
void Erase(std::string& text, std::string_view part) {
    for (size_t place; (place = text.find(part)) != std::string::npos;) text.erase(place, part.size());
}

std::string WithoutEmoji(std::string text) {
    constexpr std::string_view variationSelector = "\xEF\xB8\x8F";
    // Erase only one occurrence per match, because colored variants begin with the same plain emoji.
    for (const auto& found : ui::EmojiAssetManager::Instance().Process(text).emojies)
        if (const size_t place = text.find(found.emoji); place != text.npos)
            text.erase(place, found.emoji.size());
    // This comes last, because an emoji that contains the selector could no longer be found in a
    // text already stripped of it.
    Erase(text, variationSelector);
    return text;
}

}  // namespace

bool UISetNameControl::IsGenerated(std::string_view name) {
    constexpr std::string_view prefix = "Player";
    // The prefix may stand anywhere, but a digit must follow it. Moving on by one place lets the
    // search continue after a miss: "PlayerPlayer1" fails at 0 and matches at 6.
    for (size_t place = 0; (place = name.find(prefix, place)) != name.npos; place++) {
        const size_t next = place + prefix.size();
        if (next < name.size() && name[next] >= '0' && name[next] <= '9') return true;
    }
    return false;
}

void UISetNameControl::OnCreated() {
    const auto& account = net::Account::Instance;
    inputField->SetValidator(!account || account->UseNameValidation ? ui::NameValidator
                                                                    : ui::EngineNameValidator);
    inputField->changed.Add<&UISetNameControl::CheckForValidName>(this);
    inputField->activated.Add<&UISetNameControl::OnSelectedEvent>(this);
}

void UISetNameControl::OnStart() {
    fromClanPageText->SetActive(From == clanSource);
    descriptionText->SetActive(From != clanSource);
}

// Activates the input field only now, because it ignores taps and keys while the dialog is fading in.
void UISetNameControl::OnShowComplete() {
    UIControl::OnShowComplete();
    inputField->Activate();
}

void UISetNameControl::OnShow(bool animated) {
    UIControl::OnShow(animated);
    const net::Profile& profile = *net::Account::Instance->profile;
    if (!profile.name.empty()) inputField->SetText(profile.name);
    // Checks explicitly, so that the button is right from the start even if the profile had no
    // name to fill in.
    CheckForValidName(inputField->GetText());
}

void UISetNameControl::OnSelectedEvent() {
    // Clears the field only on the first activation, so text typed later survives when the player
    // taps the field again.
    if (From == clanSource && !std::exchange(isInputFieldWasSelected, true)) inputField->SetText("");
}

void UISetNameControl::CheckForValidName(const std::string& name) {
    SetSaveButton(!ui::IsBlankName(name) && name != net::Account::Instance->profile->name &&
                  !(From == clanSource && IsGenerated(name)));
}

void UISetNameControl::SetSaveButton(bool isEnabled) {
    // The button is only grayed here, so UIClickOk has to test this flag itself.
    isSaveButtonDisabled = !isEnabled;
    buttonImage->SetMaterial(isEnabled ? nullptr : grayMaterial.Get());
}

void UISetNameControl::UIClickOk() {
    // requestSetName blocks further clicks until TakeResult clears it, which also permits another
    // try after a rejection.
    if (requestSetName || isSaveButtonDisabled) return;
    requestSetName = true;
    inputField->SetText(WithoutEmoji(inputField->GetText()));
    net::ServerRequest::SetName(inputField->GetText(), {this, [this](int32_t code) { TakeResult(code); }});
}

void UISetNameControl::TakeResult(int32_t code) {
    REPORT(SetName);
    requestSetName = false;
    if (code != 0) {
        ui::UIControlStack::GetActive()->Create<UISetNameError>(ui::DialogMode::Popup);
        return;
    }
    completeEdit(inputField->GetText());
    Hide();
}

}  // namespace meta
