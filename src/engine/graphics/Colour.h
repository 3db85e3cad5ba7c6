#pragma once

#include <cstdint>
#include <glm/vec4.hpp>

namespace engine {

// Red, green, blue and opacity from 0 to 1. The colours are not multiplied by the opacity.
using Colour = glm::vec4;

inline constexpr Colour kWhite{1, 1, 1, 1};

// The same with 8 bits a channel.
struct Colour8 {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    uint8_t a = 0;

    bool operator==(const Colour8&) const = default;
};

// To the nearest value; halves go to the even one.
Colour8 ToColour8(const Colour& colour);
Colour ToColour(Colour8 colour);

}  // namespace engine
