/*
 * Looks terms up in the current language's map, and refreshes each LocalizedText before
 * languageChanged tells other listeners.
 */
#include "engine/text/Localization.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/ComponentLists.h"
#include "engine/text/LocalizedText.h"

namespace engine {

void Localization::SetLanguage(std::string code, Terms newTerms) {
    language = std::move(code);
    terms = std::move(newTerms);
    // Cleared before the texts are shown, because Show calls Say, which fills the set again.
    missing.clear();
    for (LocalizedText* text : Engine::Get().components.Find<LocalizedText>()) text->Show();
    languageChanged();
}

std::optional<std::string> Localization::Translate(std::string_view term) const {
    const auto found = terms.find(term);
    return found == terms.end() ? std::nullopt : std::optional(found->second);
}

std::string Localization::Say(std::string_view term) {
    if (auto text = Translate(term)) return *std::move(text);
    std::string name(term);
    // An empty term, or a language without a code, is neither recorded nor logged.
    if (!name.empty() && !language.empty() && missing.insert(name).second)
        LogWarning(fmt::format("There is no term \"{}\"", name));
    return name;
}

}  // namespace engine
