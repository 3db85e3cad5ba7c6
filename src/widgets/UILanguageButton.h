#pragma once

#include "engine/text/Text.h"

namespace widgets {

// Names the language of the interface, and lets the player choose another one.
class UILanguageButton : public engine::Component {
public:
    void UIChangeLanguage();

    void OnStart() override;

private:
    void UpdateText();

    engine::Ref<engine::Text> languageText;

    ENGINE_CLASS(UILanguageButton, (engine::Component), (languageText, UIChangeLanguage))
};

}  // namespace widgets
