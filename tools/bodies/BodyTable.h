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
    // Names of pictures, from the lowest levels on. If empty, the pictures have the name of the kind.
    std::vector<std::string> skins = {};
    std::string voice = {};
    std::string weapon = {};
    double size = 1;
    double air = 0;
    // A place in the picture, in pixels from its foot.
    struct Place {
        double x, y;
    };
    std::optional<Place> hand = {};
};

// Reads the text of the table, which explains its own form. Throws TableError.
std::vector<Body> ReadTable(std::string_view text);

}  // namespace bodies
