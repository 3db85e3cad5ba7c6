#pragma once

#include "engine/text/Text.h"

namespace engine {

// Keeps the Text on its object in the player's language. A term without a translation is shown as it is.
class LocalizedText : public Component {
public:
    const std::string& GetTerm() const { return term; }
    void SetTerm(std::string value);
    void Show();

    void OnEnabled() override { Show(); }

private:
    void OnFieldsLoaded() override;

    std::string term;

    ENGINE_CLASS(LocalizedText, (Component), (term, SetTerm))
};

}  // namespace engine
