#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Asset.h"
#include "engine/text/Localization.h"

namespace foundation {

// A table of texts in all languages. Each text has a key, its term. The resources below "Terms/" contain a
// table for each part of the game.
class Terms : public engine::Asset {
public:
    // Switches all texts to a language. Texts that it lacks are shown in English. Returns false, and changes
    // nothing, if there is no such language.
    static bool SetLanguage(std::string_view code);
    // ChooseLanguage stores the player's choice, and SetChosenLanguage applies it at every start.
    static bool ChooseLanguage(std::string_view code);
    static void SetChosenLanguage();
    // The codes of all available languages.
    static std::vector<std::string> GetLanguages();

    // Replaces texts by newer ones from a comma-separated table: a line per term, a column per language, with
    // the language codes in the first line. Texts on the screen are updated immediately. If the table is
    // invalid, nothing changes, and the error is returned.
    static std::string Import(std::string_view commaTable);

    // Returns the text of a term such as "QUIT_GAME". An unknown term is logged and returned as it is.
    static std::string Say(std::string_view term);
    // Replaces a mark in the text, such as "{level}", by a value.
    static std::string Say(std::string_view term, std::string_view mark, std::string_view value);
    // For optional texts: returns nullopt if there is no such term.
    static std::optional<std::string> Translate(std::string_view term, std::string_view mark,
                                                std::string_view value);

private:
    using Texts = std::map<std::string, std::map<std::string, std::string>>;  // by term, then by language

    static Texts ReadTable(std::string_view commaTable);
    // Imported texts come first, because the first text that is found is used.
    static std::vector<const Texts*> GetAll();

    static inline Texts imported;
    Texts texts;

    ENGINE_CLASS(Terms, (engine::Asset), (texts))
};

}  // namespace foundation
