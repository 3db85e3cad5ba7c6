#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Asset.h"
#include "engine/text/Localization.h"

namespace foundation {

// Some of the game's texts, each in all languages. All resources below "Terms/" together are what the game
// says: a file for each place of the game.
class Terms : public engine::Asset {
public:
    // Gives the game's texts in that language, and in English where it lacks one. False, and nothing changes,
    // when there is no such language.
    static bool SetLanguage(std::string_view code);
    // The player's own choice, which every later start begins with.
    static bool ChooseLanguage(std::string_view code);
    static void SetChosenLanguage();
    // The codes of all that there are.
    static std::vector<std::string> GetLanguages();

    // Takes newer texts for some of the terms: a line each, a column a language, whose codes stand above
    // them. The texts on the screen follow at once. Returns what is wrong with the table, and then nothing
    // changes.
    static std::string Import(std::string_view commaTable);

    // A term's text; the term itself, and a warning, where the language lacks it.
    static std::string Say(std::string_view term);
    // With a value in the place of its mark, as "{level}".
    static std::string Say(std::string_view term, std::string_view mark, std::string_view value);
    // None without such a term: for what is left out then.
    static std::optional<std::string> Translate(std::string_view term, std::string_view mark,
                                                std::string_view value);

private:
    using Texts = std::map<std::string, std::map<std::string, std::string>>;  // by term, then by language

    static Texts ReadTable(std::string_view commaTable);
    // The imported ones come first.
    static std::vector<const Texts*> GetAll();

    static inline Texts imported;
    Texts texts;

    ENGINE_CLASS(Terms, (engine::Asset), (texts))
};

}  // namespace foundation
