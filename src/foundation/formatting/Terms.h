#pragma once

#include <string_view>

#include "engine/resources/Asset.h"
#include "engine/text/Localization.h"

namespace foundation {

// The texts of a language: the resource "Terms/" + its code.
class Terms : public engine::Asset {
public:
    // Gives the game's texts in that language. False, and nothing changes, when there is none.
    static bool SetLanguage(std::string_view code);

private:
    engine::Localization::Terms texts;

    ENGINE_CLASS(Terms, (engine::Asset), (texts))
};

}  // namespace foundation
