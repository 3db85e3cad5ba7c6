#pragma once

#include <cstdint>
#include <glm/vec4.hpp>
#include <optional>
#include <string_view>

namespace engine {

// Red, green, blue and opacity from 0 to 1. The colors are not multiplied by the opacity.
using Color = glm::vec4;

inline constexpr Color white{1, 1, 1, 1};

struct Color8 {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    uint8_t a = 0;

    bool operator==(const Color8&) const = default;
};

// Rounds each channel to the nearest value; halves go to the even one.
Color8 ToColor8(const Color& color);
Color ToColor(Color8 color);

// Reads "#rrggbb" or "#rrggbbaa"; returns nullopt for any other string.
std::optional<Color8> ParseColor(std::string_view text);

}  // namespace engine
