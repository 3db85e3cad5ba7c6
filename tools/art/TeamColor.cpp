#include "TeamColor.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <numbers>

namespace art {
namespace {

// The shades of magenta that the pictures use for the side's color. Other pinks are skin, cloth or magic.
constexpr Pixel shades[] = {{0x3F, 0x00, 0x16}, {0x55, 0x00, 0x2A}, {0x69, 0x00, 0x39}, {0x7B, 0x00, 0x45},
                            {0x8C, 0x00, 0x51}, {0x9E, 0x00, 0x5D}, {0xB1, 0x00, 0x69}, {0xC3, 0x00, 0x74},
                            {0xD6, 0x00, 0x7F}, {0xEC, 0x00, 0x8C}, {0xEE, 0x3D, 0x96}, {0xEF, 0x5B, 0xA1},
                            {0xF1, 0x72, 0xAC}, {0xF2, 0x87, 0xB6}, {0xF4, 0x9A, 0xC1}, {0xF6, 0xAD, 0xCD},
                            {0xF8, 0xC1, 0xD9}, {0xFA, 0xD5, 0xE5}, {0xFD, 0xE9, 0xF1}};
// Some files have slightly other colors, because they were compressed with losses.
constexpr int tolerance = 3;
// The red component of pure magenta, which is neither darkened nor mixed with white.
constexpr int pureRed = 0xEC;

bool IsTeamColor(const Pixel& pixel) {
    return std::ranges::any_of(shades, [&](const Pixel& shade) {
        return std::abs(pixel.r - shade.r) <= tolerance && std::abs(pixel.g - shade.g) <= tolerance &&
               std::abs(pixel.b - shade.b) <= tolerance;
    });
}

double GetLight(const Pixel& pixel) { return 0.299 * pixel.r + 0.587 * pixel.g + 0.114 * pixel.b; }

// Rises from 0 at "from" to 1 at "to".
double Rise(double from, double to, double value) {
    return std::clamp((value - from) / (to - from), 0.0, 1.0);
}

// Returns how much of a color is cloth, from 0 to 1. Skin is a bright orange, and fair hair bright and pale.
double GetClothShare(const Pixel& pixel) {
    const double most = std::max({pixel.r, pixel.g, pixel.b}), least = std::min({pixel.r, pixel.g, pixel.b});
    const double value = most / 255, range = most - least, saturation = most > 0 ? range / most : 0;
    const bool isOrange = pixel.r == most && pixel.b == least && range > 0;
    const double hue = isOrange ? 60 * (pixel.g - least) / range : 0;
    const double skin = Rise(0.3, 0.5, value) * Rise(0.12, 0.22, saturation) *
                        (1 - Rise(0.62, 0.8, saturation)) * Rise(0, 10, hue) * (1 - Rise(38, 48, hue));
    const double hair = 0.5 * Rise(0.6, 0.85, value) * (1 - Rise(0.2, 0.35, saturation));
    return (1 - skin) * (1 - hair);
}

}  // namespace

void Dye(Picture& picture, Pixel color) {
    constexpr double strength = 0.8;
    for (Pixel& pixel : picture.pixels) {
        if (pixel.a == 0) continue;
        const double share = strength * GetClothShare(pixel), light = GetLight(pixel);
        const auto mix = [&](uint8_t own, uint8_t dye) {
            // Highlights stay white.
            const double dyed = 0.9 * dye * light / GetLight(color) + 0.25 * light * light / 255;
            return uint8_t(std::min(255.0, own * (1 - share) + std::min(255.0, dyed) * share));
        };
        pixel = {mix(pixel.r, color.r), mix(pixel.g, color.g), mix(pixel.b, color.b), pixel.a};
    }
}

void ReplaceTeamColor(Picture& picture, Pixel color) {
    for (Pixel& pixel : picture.pixels) {
        if (pixel.a == 0 || !IsTeamColor(pixel)) continue;
        // Pure magenta has no green, so the green component tells how much white was mixed in.
        const int white = pixel.g, strength = pixel.r - pixel.g;
        const auto mix = [&](uint8_t part) {
            return uint8_t(std::min(255, white + part * strength / pureRed));
        };
        pixel = {mix(color.r), mix(color.g), mix(color.b), pixel.a};
    }
}

void TurnColors(Picture& picture, int degrees, double strength) {
    const double angle = degrees * std::numbers::pi / 180;
    const double sine = strength * std::sin(angle), cosine = strength * std::cos(angle);
    for (Pixel& pixel : picture.pixels) {
        if (pixel.a == 0 || IsTeamColor(pixel)) continue;
        const double light = GetLight(pixel);
        // The hue as a point (u, v). Rotating it keeps the brightness.
        const double u = (pixel.b - light) * 0.493, v = (pixel.r - light) * 0.877;
        const double turnedU = u * cosine - v * sine, turnedV = u * sine + v * cosine;
        const double red = light + turnedV / 0.877, blue = light + turnedU / 0.493;
        const double green = (light - 0.299 * red - 0.114 * blue) / 0.587;
        const auto round = [](double value) { return uint8_t(std::lround(std::clamp(value, 0.0, 255.0))); };
        pixel = {round(red), round(green), round(blue), pixel.a};
    }
}

}  // namespace art
