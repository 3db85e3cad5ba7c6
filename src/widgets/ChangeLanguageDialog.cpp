/*
 * Fills a list with languages and keeps the player's choice in Locale. A tap on an entry goes to
 * RegionSelectHandler(), which moves the selection and calls back into the dialog. The choice is
 * only handed on when the dialog raises an event, on OK or when it is disabled.
 */
#include "widgets/ChangeLanguageDialog.h"

#include <algorithm>

#include "engine/layout/LayoutRebuilder.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/ProfileRequests.h"
#include "ui/controls/NameValidators.h"
#include "ui/controls/UIButton.h"
#include "ui/dialogs/OverLoading.h"
#include "ui/dialogs/UIControlStack.h"

using foundation::Terms;

namespace widgets {

ENGINE_TYPE(LanguageElement);
ENGINE_TYPE(LanguagesList);
ENGINE_TYPE(ChangeLanguageDialog);

std::optional<std::string> GetLanguageName(std::string_view code) {
    return engine::Engine::Get().localization.Translate("LANGUAGE/" + ui::ToUpperCase(code));
}

void LanguageElement::Init(std::string code, std::string name) {
    GetSceneObject().name = code;
    ShortTextField->SetText(ui::ToUpperCase(code));
    TextField->SetText(std::move(name));
    regionValue = std::move(code);
}

void LanguagesList::Init(std::function<void(const std::string&)> changed,
                         const std::vector<std::string>& codes, const std::string& current) {
    changeCallback = std::move(changed);
    for (const std::string& code : codes) {
        auto name = GetLanguageName(code);
        if (!name) continue;
        LanguageElement& element = engine::Instantiate(elementTemplate, layout.Get());
        element.GetSceneObject().SetActive(true);
        element.Init(code, std::move(*name));
        element.Select(current);
        // The code is captured by value, because the list that OnStart() passes in is a temporary
        // and is gone before the first tap.
        element.GetSceneObject().FindComponent<ui::UIButton>()->eventClick.Add(
            this, [this, code](ui::UIButton&) { RegionSelectHandler(code); });
        elements.emplace_back(&element);
    }
    // ScrollTo() reads the sizes of the layout and its first entry, so the new entries must be
    // laid out before it is called.
    engine::RebuildLayoutNow(layout->GetRect());
    const auto found = std::ranges::find(codes, current);
    ScrollTo(found == codes.end() ? -1 : static_cast<int>(found - codes.begin()));
}

void LanguagesList::RegionSelectHandler(const std::string& code) {
    for (const auto& element : elements) element->Select(code);
    changeCallback(code);
}

void LanguagesList::ScrollTo(int place) {
    const float height = elements.empty() ? 124 : elements.front()->GetRect().GetSize().y;
    const float content = layout->GetRect().GetSize().y, view = scrollRect->GetViewport().GetSize().y;
    const float hidden = content - view;
    const float middle =
        height / 2 + layout->GetPadding().top + static_cast<float>(place) * (layout->GetSpacing() + height);
    // Centers the entry, where 1 is the top of the list and 0 the bottom. With entries of 100, no
    // padding or spacing, a content of 1000 and a view of 400, place 6 has its middle at 650: 1000
    // - 650 - 200 = 150, and 150 / 600 = 0.25. A list that fits in the view stays at the top.
    scrollRect->SetNormalisedPosition(
        1, hidden > 0 ? std::clamp(content - middle - view / 2, 0.0f, hidden) / hidden : 1);
}

void ChangeLanguageDialog::OpenForInterface() {
    const auto fill = [](ChangeLanguageDialog& dialog) {
        dialog.Locale = engine::Engine::Get().localization.GetLanguage();
        // OnDisabled() raises this event, so the choice takes effect however the dialog is closed,
        // even without OK.
        dialog.onDialogClosingEvent.Set(nullptr, ChangeAccountLocale);
    };
    if (const auto stack = ui::UIControlStack::GetActive()) {
        stack->Show<ChangeLanguageDialog>(ui::DialogMode::Popup, fill);
        return;
    }
    // Before log-in there is no dialog stack, so the dialog is opened over the loading screen.
    auto& dialog = ui::OverLoading::Create<ChangeLanguageDialog>();
    // Locale must be set before the dialog starts, because OnStart() uses it to mark the current
    // entry.
    fill(dialog);
    dialog.Show();
}

void ChangeLanguageDialog::ChangeAccountLocale(const std::string& code) {
    // Closing the dialog with the language unchanged ends here, without a report or a request to
    // the server.
    if (code == engine::Engine::Get().localization.GetLanguage() || !Terms::ChooseLanguage(code)) return;
    REPORT(PropertyLanguage, code);
    if (net::Account::Instance) net::ServerRequest::ChangeLocale();
}

std::vector<std::string> ChangeLanguageDialog::GetListCode() const {
    std::vector<std::string> codes = Terms::GetLanguages();
    if (HasAny) codes.emplace_back("ANY");
    return codes;
}

void ChangeLanguageDialog::OnStart() {
    languageSelection->Init([this](const std::string& code) { Locale = code; }, GetListCode(), Locale);
}

void ChangeLanguageDialog::UIOkClick() {
    // Raised before Hide(), so that OK handlers run ahead of the closing event.
    onOkButtonClickedEvent(Locale);
    Hide();
}

void ChangeLanguageDialog::OnDisabled() {
    UIControl::OnDisabled();
    onDialogClosingEvent(Locale);
}

}  // namespace widgets
