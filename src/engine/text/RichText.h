#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Color.h"

namespace engine {

// A length that may depend on the text's font size.
struct TextLength {
    float perSize = 0, fixed = 0;

    float At(float size) const { return perSize * size + fixed; }
    bool operator==(const TextLength&) const = default;
};

struct TextStyle {
    std::optional<Color8> color;
    TextLength size{1, 0};
    // The width that each letter takes, or 0 for its own.
    TextLength monospace;
    // Index into the text's links, or -1.
    int link = -1;
    bool bold = false;
    bool underline = false;

    bool operator==(const TextStyle&) const = default;
};

// A text without its tags. Places are counted in code points.
struct RichText {
    // Where a character stands in the text as written, tags included.
    struct Written {
        uint32_t place;
        // The number of characters up to this one, without spaces.
        uint32_t visible;
    };
    struct Run {
        size_t first;
        TextStyle style;
    };
    struct Sprite {
        size_t place;
        std::string name;
    };

    std::u32string characters;
    // An entry for each character, and one for the end of the text.
    std::vector<Written> written;
    // Parts of equal style, at least one. Each lasts until the next begins.
    std::vector<Run> runs;
    // Sorted by place. The text has a spriteCharacter at each place.
    std::vector<Sprite> sprites;
    std::vector<std::string> links;
};

// Reads <color=#rrggbb[aa]>, <b>, <u>, <size=20> (also 150% and 1.5em), <mspace=0.55em>, <link=name>,
// <sprite name=…> and their end tags. Anything else stays as text.
RichText ParseRichText(std::string_view utf8);
RichText PlainText(std::string_view utf8);
// Cuts a text before a character, removes the blanks at its end, and adds dots.
RichText CutWithDots(RichText text, size_t end);

// Counts characters as written, tags included and spaces left out. TextReveal counts like this, too.
uint32_t CountVisible(std::string_view utf8);

}  // namespace engine
