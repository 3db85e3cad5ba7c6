/*
 * Edits the player's clan while the clan itself may change. On each account update, FollowClan
 * compares three states: what the dialog shows, what was last received ("known") and what the clan
 * holds now. Edits go through Check, which grays the update button unless FindChanges reports a
 * difference and the name isn't blank. Nothing is sent before the player taps that button, and
 * then only the fields that differ from the clan are filled in.
 */
#include "meta/clans/ClanEditDialog.h"

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "base/text/EnumNames.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/clans/SelectClanEmblemDialog.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/clans/Clan.h"
#include "net/link/TCPConnection.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/NameValidators.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/ChangeLanguageDialog.h"

using net::Account, net::Clan;

namespace meta {

ENGINE_TYPE(ClanEditDialog);

namespace {

std::shared_ptr<Clan> FindOwnClan() { return Account::Instance ? Account::Instance->clan : nullptr; }

// A clan without a locale counts as "ANY" both when shown and when compared, so opening the dialog
// on such a clan isn't taken for a change.
std::string LocaleOf(const Clan& clan) { return clan.locale.empty() ? "ANY" : clan.locale; }

// Updates a field to the clan's new value, unless the player has edited it.
template <class T>
void Follow(T& shown, T& before, const T& now) {
    // If 5 was shown and last received, a new 8 is shown. If the player has moved it to 6, the 6
    // stays.
    if (shown == before) shown = now;
    // Also done for edited fields, so the next update compares with the latest value. A field the
    // player sets back to that value follows the clan again.
    before = now;
}

}  // namespace

void ClanEditDialog::OnStart() {
    if (!FindOwnClan()) return base::LogError("There is no clan to edit");
    titleInput->SetValidator(ui::MessageValidator);
    for (const auto& input : {nameInput, titleInput})
        input->changed.Add(this, [this](const std::string&) { Check(); });
    Check();
}

void ClanEditDialog::OnEnabled() {
    UIControl::OnEnabled();
    net::Events::EventAccountUpdated.Add<&ClanEditDialog::FollowClan>(this);
    engine::Engine::Get().localization.languageChanged.Add<&ClanEditDialog::ShowMinLevel>(this);
    // Catches up with updates that came while the dialog was disabled and not listening.
    FollowClan();
}

void ClanEditDialog::OnDisabled() {
    net::Events::EventAccountUpdated.Remove<&ClanEditDialog::FollowClan>(this);
    engine::Engine::Get().localization.languageChanged.Remove<&ClanEditDialog::ShowMinLevel>(this);
    UIControl::OnDisabled();
}

void ClanEditDialog::FollowClan() {
    const auto clan = FindOwnClan();
    if (!clan) return;
    std::string name = nameInput->GetText();
    std::string title = titleInput->GetText();
    auto emblem = emblemControl->GetEmblem();
    Follow(name, known.name, clan->name);
    Follow(title, known.title, clan->title);
    Follow(emblem, known.emblem, clan->emblem);
    Follow(currentLocale, known.locale, LocaleOf(*clan));
    Follow(currentMinLevel, known.joinLevel, clan->joinLevel);
    // Inputs are written only if the text differs, so an unrelated account update leaves a field
    // alone while the player types.
    if (name != nameInput->GetText()) nameInput->SetText(name);
    if (title != titleInput->GetText()) titleInput->SetText(title);
    emblemControl->SetEmblem(emblem);
    ShowMinLevel();
    ShowLanguage();
    Check();
}

void ClanEditDialog::MoveMinLevel(int32_t change) {
    constexpr int32_t most = 100;
    // Stops at both ends: another step up from 100 stays at 100, and a step down from 0 stays at
    // 0.
    currentMinLevel = std::clamp(currentMinLevel + change, 0, most);
    ShowMinLevel();
    Check();
}

// Also runs on a language change, because a level below 1 is shown as a translated word instead of
// a number.
void ClanEditDialog::ShowMinLevel() {
    minLevelText->SetText(currentMinLevel < 1 ? foundation::Terms::Say("BUTTON/NO")
                                              : std::to_string(currentMinLevel));
}

void ClanEditDialog::ShowLanguage() {
    languageText->SetText(foundation::Terms::Say("LANGUAGE/" + ui::ToUpperCase(currentLocale)));
}

// Compares with the clan as it is now, not with "known". Fields that are equal stay unset, and
// without a clan all of them do.
net::ServerRequest::ClanSettings ClanEditDialog::FindChanges() const {
    const auto clan = FindOwnClan();
    net::ServerRequest::ClanSettings changes;
    if (!clan) return changes;
    if (nameInput->GetText() != clan->name) changes.name = nameInput->GetText();
    if (titleInput->GetText() != clan->title) changes.title = titleInput->GetText();
    if (currentLocale != LocaleOf(*clan)) changes.locale = currentLocale;
    if (emblemControl->GetEmblem() != clan->emblem)
        changes.emblem = base::EnumName(emblemControl->GetEmblem());
    if (currentMinLevel != clan->joinLevel) changes.joinLevel = currentMinLevel;
    return changes;
}

void ClanEditDialog::Check() {
    // The names are bound by position, so this list must have as many entries as ClanSettings has
    // members.
    const auto [name, locale, emblem, title, joinLevel] = FindChanges();
    const bool isChanged = name || locale || emblem || title || joinLevel;
    // Only the look changes here; a gray button can still be tapped, so the click handler tests
    // the name itself.
    updateButtonImage->SetMaterial(isChanged && !ui::IsBlankName(nameInput->GetText()) ? nullptr
                                                                                       : grayMaterial.Get());
}

void ClanEditDialog::ClickUpdateSettings() {
    const auto clan = FindOwnClan();
    // Taps are ignored while the connection still has requests, so a double tap doesn't send the
    // settings twice.
    if (!clan || net::TCPConnection::Instance->HasAnyRequests()) return;
    if (ui::IsBlankName(nameInput->GetText())) {
        ui::FlowTooltip::ShowHint("CLAN/ENTER_NAME_CLAN");
        return;
    }
    // Check runs again as the callback, to bring the button in line with the clan's state by then.
    net::ServerRequest::ClanUpdateSettings(clan->id, FindChanges(), {this, [this] { Check(); }});
}

void ClanEditDialog::ClickChangeLanguage() {
    const auto fill = [this](widgets::ChangeLanguageDialog& dialog) {
        dialog.HasAny = true;
        dialog.Locale = currentLocale;
        // The choice is only kept in currentLocale; it reaches the server with the other changes.
        dialog.onDialogClosingEvent.Add(this, [this](const std::string& code) {
            currentLocale = code;
            ShowLanguage();
            Check();
        });
    };
    ui::UIControlStack::GetActive()->Show<widgets::ChangeLanguageDialog>(ui::DialogMode::Popup, fill);
}

void ClanEditDialog::OnClickChangeEmblem() {
    auto& dialog = ui::UIControlStack::GetActive()->Create<SelectClanEmblemDialog>(ui::DialogMode::Popup);
    dialog.eventSucces.Add(this, [this](foundation::ClanEmblemEnum emblem) {
        // The control itself holds the edited emblem; FindChanges and FollowClan read it from
        // there.
        emblemControl->SetEmblem(emblem);
        Check();
    });
}

}  // namespace meta
