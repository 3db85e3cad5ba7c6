#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/layout/LinearLayoutGroup.h"
#include "engine/scroll/ScrollView.h"
#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace widgets {

// Returns the name of a language, "English" for "en", or nothing if it has none.
std::optional<std::string> GetLanguageName(std::string_view code);

// An entry of LanguagesList.
class LanguageElement : public engine::RectComponent {
public:
    void Init(std::string code, std::string name);
    void Select(const std::string& code) { BackSelection->SetActive(code == regionValue); }

private:
    engine::Ref<engine::Text> TextField, ShortTextField;
    engine::Ref<engine::SceneObject> BackSelection;
    std::string regionValue;

    ENGINE_CLASS(LanguageElement, (engine::RectComponent), (TextField, ShortTextField, BackSelection))
};

// A list of languages, one of which is selected.
class LanguagesList : public ui::UIControl {
public:
    // Skips languages without a name, and scrolls to the current one.
    void Init(std::function<void(const std::string&)> changed, const std::vector<std::string>& codes,
              const std::string& current);
    void RegionSelectHandler(const std::string& code);

private:
    void ScrollTo(int place);

    engine::Ref<LanguageElement> elementTemplate;
    engine::Ref<engine::VerticalLayoutGroup> layout;
    engine::Ref<engine::ScrollView> scrollRect;
    std::function<void(const std::string&)> changeCallback;
    std::vector<engine::Ref<LanguageElement>> elements;

    ENGINE_CLASS(LanguagesList, (ui::UIControl), (elementTemplate, layout, scrollRect))
};

// Lets the player choose a language. The caller decides what it is for.
class ChangeLanguageDialog : public ui::UIControl {
public:
    // Opens the dialog to change the language of the interface.
    static void OpenForInterface();
    // Changes the language of the interface, and tells the server.
    static void ChangeAccountLocale(const std::string& code);

    // Set these two before the dialog is shown. HasAny adds "ANY", which stands for all languages.
    bool HasAny = false;
    std::string Locale;
    // Raised with the chosen language: whenever the dialog closes, and when the player taps OK.
    engine::Event<const std::string&> onDialogClosingEvent, onOkButtonClickedEvent;

    std::vector<std::string> GetListCode() const;
    void UIOkClick();

    void OnStart() override;
    void OnDisabled() override;

private:
    engine::Ref<LanguagesList> languageSelection;

    ENGINE_CLASS(ChangeLanguageDialog, (ui::UIControl), (languageSelection, HasAny, Locale, UIOkClick))
};

}  // namespace widgets
