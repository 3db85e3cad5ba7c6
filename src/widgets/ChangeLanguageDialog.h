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

// A language as the player reads it, "English" for "en". None for one without a name.
std::optional<std::string> GetLanguageName(std::string_view code);

// A language of the list.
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

// Languages under a finger, of which one is marked.
class LanguagesList : public ui::UIControl {
public:
    // Languages without a name are left out. The current one comes to the middle.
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

// Lets the player choose a language, for whatever its opener wants.
class ChangeLanguageDialog : public ui::UIControl {
public:
    // For the player's own interface.
    static void OpenForInterface();
    // The interface speaks another language from now on, and the server knows it.
    static void ChangeAccountLocale(const std::string& code);

    // To be set before it is shown. "ANY" stands for all languages.
    bool HasAny = false;
    std::string Locale;
    // With the chosen one: whenever the dialog closes, and when that was the player's OK.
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
