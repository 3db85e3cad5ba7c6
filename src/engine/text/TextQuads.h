#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"

namespace engine {

// A textured rectangle of a drawn text.
struct TextQuad {
    enum class Kind : uint8_t {
        // Drawn from the distance fields of the atlas; "page" is an index into its textures.
        Letter,
        Underline,
        // A picture; "page" is an index into the text's sprites, whose colors are multiplied by "color".
        Sprite
    };

    Rect area;
    float u0, v0, u1, v1;
    Color8 color;
    uint32_t page;
    Kind kind;
    // Raises the values of the distance field to thicken a letter without a bold face. 0 for other letters.
    float thicken;
};

// How much of a text is shown.
struct TextReveal {
    static constexpr uint32_t all = 0xFFFFFFFF;

    // How many characters are shown, counted like CountVisible(): with tags, but without spaces.
    uint32_t visible = all;
    uint8_t lastAlpha = 255;

    bool operator==(const TextReveal&) const = default;
};

// Appends the text's rectangles. Letters appear once GlyphAtlas::Draw() has drawn them into the atlas.
void AppendTextQuads(const TextLayout& layout, Color8 color, const TextReveal& reveal, GlyphAtlas& atlas,
                     std::vector<TextQuad>& quads);

}  // namespace engine
