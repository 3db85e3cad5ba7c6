#include "engine/graphics/Color.h"

#include <algorithm>
#include <charconv>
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

std::optional<Color8> ParseColor(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    uint32_t bits = 0;
    const char* const end = text.data() + text.size();
    if (std::from_chars(text.data() + 1, end, bits, 16).ptr != end) return std::nullopt;
    if (text.size() == 7) bits = bits << 8 | 0xFF;
    const auto channel = [bits](int shift) { return static_cast<uint8_t>(bits >> shift); };
    return Color8{channel(24), channel(16), channel(8), channel(0)};
}

}  // namespace engine
