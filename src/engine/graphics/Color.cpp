#include "engine/graphics/Color.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

uint8_t ToByte(float channel) {
    // The order of the arguments makes 0 of what is no number.
    return static_cast<uint8_t>(std::nearbyint(std::min(1.0f, std::max(0.0f, channel)) * 255.0f));
}

}  // namespace

Color8 ToColor8(const Color& color) {
    return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)};
}

Color ToColor(Color8 color) { return Color(color.r, color.g, color.b, color.a) / 255.0f; }

}  // namespace engine
