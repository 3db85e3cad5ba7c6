#include "TeamColor.h"

#include <algorithm>

namespace art {
namespace {

// Each shade that the pictures use, as 0xRRGGBB, in ascending order. Other pinks are skin, cloth or magic.
constexpr uint32_t shades[] = {0x3F0016, 0x55002A, 0x690039, 0x7B0045, 0x8C0051, 0x9E005D, 0xB10069,
                               0xC30074, 0xD6007F, 0xEC008C, 0xEE3D96, 0xEF5BA1, 0xF172AC, 0xF287B6,
                               0xF49AC1, 0xF6ADCD, 0xF8C1D9, 0xFAD5E5, 0xFDE9F1};
// The red of the pure colour, which is neither darkened nor mixed with white.
constexpr int pureRed = 0xEC;

}  // namespace

void ReplaceTeamColor(Picture& picture, Pixel color) {
    for (Pixel& pixel : picture.pixels) {
        const uint32_t shade = uint32_t(pixel.r) << 16 | uint32_t(pixel.g) << 8 | pixel.b;
        if (!std::ranges::binary_search(shades, shade)) continue;
        // Pure magenta has no green: what there is comes from the white.
        const int white = pixel.g, strength = pixel.r - pixel.g;
        const auto mix = [&](uint8_t part) { return uint8_t(std::min(255, white + part * strength / pureRed)); };
        pixel = {mix(color.r), mix(color.g), mix(color.b), pixel.a};
    }
}

}  // namespace art
