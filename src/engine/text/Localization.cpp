#include "engine/text/Localization.h"

#include "engine/Engine.h"
#include "engine/scene/ComponentLists.h"
#include "engine/text/LocalizedText.h"

namespace engine {

void Localization::SetLanguage(std::string code, Terms newTerms) {
    language = std::move(code);
    terms = std::move(newTerms);
    for (LocalizedText* text : Engine::Get().components.Find<LocalizedText>()) text->Show();
    languageChanged();
}

std::optional<std::string> Localization::Translate(std::string_view term) const {
    const auto found = terms.find(term);
    return found == terms.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace engine
