#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"

namespace engine {

// One rectangle of a drawn text.
struct TextQuad {
    enum class Kind : uint8_t {
        // `page` is one of the atlas, whose distance field draws the shape.
        Letter,
        Underline,
        // `page` is the index of the text's sprite; its colors are multiplied by `color`.
        Sprite
    };

    Rect area;
    float u0, v0, u1, v1;
    Color8 color;
    uint32_t page;
    Kind kind;
    // The letter stands for a bold one: its edge lies this much further out, as a part of the field's 0 to 1.
    float thicken;
};

// How much of a text is shown.
struct TextReveal {
    static constexpr uint32_t all = 0xFFFFFFFF;

    // Counts what `CountVisible` counts, so a text with tags can be typed out by its own length.
    uint32_t visible = all;
    uint8_t lastAlpha = 255;

    bool operator==(const TextReveal&) const = default;
};

// Appends the text's rectangles. Letters that the atlas
// hasn't drawn yet appear with a later `GlyphAtlas::Draw`.
void AppendTextQuads(const TextLayout& layout, Color8 color, const TextReveal& reveal, GlyphAtlas& atlas,
                     std::vector<TextQuad>& quads);

}  // namespace engine
