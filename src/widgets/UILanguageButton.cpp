/*
 * Shows the current language as underlined text, at the start and after each change of language,
 * and opens the dialog for choosing another.
 */
#include "widgets/UILanguageButton.h"

#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "widgets/ChangeLanguageDialog.h"

namespace widgets {

ENGINE_TYPE(UILanguageButton);

void UILanguageButton::OnStart() {
    engine::Engine::Get().localization.languageChanged.Add<&UILanguageButton::UpdateText>(this);
    UpdateText();
}

void UILanguageButton::UpdateText() {
    const std::string& code = engine::Engine::Get().localization.GetLanguage();
    // A code without a known name is shown as it is.
    languageText->SetText("<u>" + GetLanguageName(code).value_or(code) + "</u>");
}

void UILanguageButton::UIChangeLanguage() { ChangeLanguageDialog::OpenForInterface(); }

}  // namespace widgets
