#pragma once

#include <cstdint>
#include <string_view>

#include "engine/text/FontFace.h"

namespace engine {

// A picture that stands in a text like a letter.
struct TextSprite {
    // Which texture of the sheets holds it; only they know what the number means.
    uint32_t texture = 0;
    float u0 = 0, v0 = 0, u1 = 1, v1 = 1;
    // Its place and the room that it takes, in ems.
    GlyphBox box;
    float advance = 1;
};

// Where texts find their sprites. It may grow while texts are shown; they ask again when they are set anew.
class TextSprites {
public:
    virtual ~TextSprites() = default;

    // Null when there is none. The sprite is copied at once.
    virtual const TextSprite* Find(std::string_view name) const = 0;
    virtual const TextSprite* Find(char32_t character) const = 0;
};

}  // namespace engine
