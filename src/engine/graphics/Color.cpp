/*
 * Converts colors between floats, bytes and hexadecimal text.
 */
#include "engine/graphics/Color.h"

#include <algorithm>
#include <cmath>

#include "base/text/ParseNumber.h"

namespace engine {

namespace {

uint8_t ToByte(float channel) {
    // With the arguments in this order, NaN becomes 0.
    return static_cast<uint8_t>(std::nearbyint(std::min(1.0f, std::max(0.0f, channel)) * 255.0f));
}

}  // namespace

Color8 ToColor8(const Color& color) {
    return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)};
}

Color ToColor(Color8 color) { return Color(color.r, color.g, color.b, color.a) / 255.0f; }

std::optional<Color8> ParseColor(std::string_view text) {
    // The length is tested first, so an empty string is never indexed, and at most 8 digits
    // remain, which fit into 32 bits.
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    const auto digits = base::ParseNumber<uint32_t>(text.substr(1), 16);
    if (!digits) return std::nullopt;
    // Six digits get an opaque alpha: "#ff8000" gives 0xff8000, then 0xff8000ff, from which the
    // shifts take the channels.
    const uint32_t bits = text.size() == 7 ? *digits << 8 | 0xFF : *digits;
    const auto channel = [bits](int shift) { return static_cast<uint8_t>(bits >> shift); };
    return Color8{channel(24), channel(16), channel(8), channel(0)};
}

}  // namespace engine
