#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "engine/core/Event.h"

namespace engine {

// The texts of the player's language. Each is found by its term, such as "FRIENDS/ONLINE".
class Localization {
public:
    using Terms = std::map<std::string, std::string, std::less<>>;

    // Replaces the current language, and immediately updates the texts on the screen.
    void SetLanguage(std::string code, Terms newTerms);
    const std::string& GetLanguage() const { return language; }

    // Returns nullopt when the language has no such term.
    std::optional<std::string> Translate(std::string_view term) const;
    // Returns the text of a term. If there is none, returns the term itself, and warns the first time.
    std::string Say(std::string_view term);

    Event<> languageChanged;

private:
    std::string language;
    Terms terms;
    std::set<std::string, std::less<>> missing;
};

}  // namespace engine
