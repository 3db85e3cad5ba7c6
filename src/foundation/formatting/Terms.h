#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Asset.h"
#include "engine/text/Localization.h"

namespace foundation {

// A part of the game's texts, each in all languages. The resources below "Terms/" hold all of them, in a file
// for each part of the game.
class Terms : public engine::Asset {
public:
    // Switches all texts to a language. Where it lacks one, the English text is used. Returns false, and
    // changes nothing, if there is no such language.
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

    // Returns the text of a term. If the language lacks it, logs a warning and returns the term itself.
    static std::string Say(std::string_view term);
    // Replaces a mark in the text, such as "{level}", by a value.
    static std::string Say(std::string_view term, std::string_view mark, std::string_view value);
    // Returns nullopt if there is no such term, for texts that are then left out.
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
