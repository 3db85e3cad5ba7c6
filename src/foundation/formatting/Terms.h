#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/resources/Asset.h"
#include "engine/text/Localization.h"

namespace foundation {

// Some of the game's texts, each in all languages. All resources below "Terms/" together are what the game
// says: a file for each place of the game.
class Terms : public engine::Asset {
public:
    // Gives the game's texts in that language. False, and nothing changes, when there is none.
    static bool SetLanguage(std::string_view code);
    // A term's text with a value in the place of its mark, as "{level}". None without such a term.
    static std::optional<std::string> Translate(std::string_view term, std::string_view mark,
                                                std::string_view value);

private:
    std::map<std::string, std::map<std::string, std::string>> texts;  // by term, then by language

    ENGINE_CLASS(Terms, (engine::Asset), (texts))
};

}  // namespace foundation
