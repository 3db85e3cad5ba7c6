#include "engine/graphics/Colour.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

uint8_t ToByte(float channel) {
    // The order of the arguments makes 0 of what is no number.
    return static_cast<uint8_t>(std::nearbyint(std::min(1.0f, std::max(0.0f, channel)) * 255.0f));
}

}  // namespace

Colour8 ToColour8(const Colour& colour) {
    return {ToByte(colour.r), ToByte(colour.g), ToByte(colour.b), ToByte(colour.a)};
}

Colour ToColour(Colour8 colour) { return Colour(colour.r, colour.g, colour.b, colour.a) / 255.0f; }

}  // namespace engine
