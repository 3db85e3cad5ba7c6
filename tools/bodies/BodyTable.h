#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "../TableText.h"

namespace bodies {

using tables::TableError;

// How the units of a kind look and sound.
struct Body {
    std::string kind;
    int line = 0;
    std::string family = "Fighter";
    // Names of pictures, beginning with those for the lowest levels. If empty, the name of the kind is used.
    std::vector<std::string> skins = {};
    std::string voice = {};
    std::string weapon = {};
    double size = 1;
    double air = 0;
    // A point in the picture, in pixels from the unit's foot.
    struct Place {
        double x, y;
    };
    std::optional<Place> hand = {};
};

// Reads the text of the table, which explains its own form. Throws TableError.
std::vector<Body> ReadTable(std::string_view text);

}  // namespace bodies
