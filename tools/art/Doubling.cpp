#include "Doubling.h"

#include <algorithm>
#include <cmath>

namespace art {
namespace {

// A color as brightness and color differences, so that colors can be compared as the eye does.
struct Shade {
    float light = 0, blue = 0, red = 0, opacity = 0;
};

Shade Look(const Pixel& pixel) {
    const float opacity = float(pixel.a) / 255;
    const float light = 0.299f * pixel.r + 0.587f * pixel.g + 0.114f * pixel.b;
    return {light * opacity, (pixel.b - light) * opacity, (pixel.r - light) * opacity, 255 * opacity};
}

float Difference(const Shade& a, const Shade& b) {
    return std::abs(a.light - b.light) + 0.15f * std::abs(a.blue - b.blue) + 0.15f * std::abs(a.red - b.red) +
           std::abs(a.opacity - b.opacity);
}

Pixel Mix(const Pixel& pixel, const Pixel& other, float share) {
    const float own = pixel.a * (1 - share), added = other.a * share, opacity = own + added;
    if (opacity <= 0) return {};
    const auto mix = [&](uint8_t a, uint8_t b) {
        return uint8_t(std::lround((a * own + b * added) / opacity));
    };
    return {mix(pixel.r, other.r), mix(pixel.g, other.g), mix(pixel.b, other.b),
            uint8_t(std::lround(opacity))};
}

class Doubler {
public:
    explicit Doubler(const Picture& source) : source(source), result(2 * source.width, 2 * source.height) {
        for (const Pixel& pixel : source.pixels) shades.push_back(Look(pixel));
    }

    Picture Run() {
        for (int y = 0; y < source.height; ++y) {
            for (int x = 0; x < source.width; ++x) {
                for (const int dy : {0, 1})
                    for (const int dx : {0, 1}) result.At(2 * x + dx, 2 * y + dy) = source.At(x, y);
                for (const int dy : {-1, 1})
                    for (const int dx : {-1, 1}) CutCorner(x, y, dx, dy);
            }
        }
        return std::move(result);
    }

private:
    size_t PlaceOf(int x, int y) const {
        return size_t(std::clamp(y, 0, source.height - 1) * source.width +
                      std::clamp(x, 0, source.width - 1));
    }

    // Cuts off a pixel's corner in the direction (dx, dy) if an edge runs through it. Variables are named as
    // for the lower right corner.
    void CutCorner(int x, int y, int dx, int dy) {
        const auto at = [&](int right, int down) -> const Shade& {
            return shades[PlaceOf(x + right * dx, y + down * dy)];
        };
        const auto differ = [&](int x1, int y1, int x2, int y2) {
            return Difference(at(x1, y1), at(x2, y2));
        };
        const float toRight = differ(0, 0, 1, 0), toBelow = differ(0, 0, 0, 1);
        if (toRight == 0 || toBelow == 0) return;
        // How much the colors change along the edge that would cut the corner off, and across that edge.
        const float along = differ(0, 0, 1, -1) + differ(0, 0, -1, 1) + differ(1, 1, 2, 0) +
                            differ(1, 1, 0, 2) + 4 * differ(0, 1, 1, 0);
        const float across = differ(0, 1, -1, 0) + differ(0, 1, 1, 2) + differ(1, 0, 2, 1) +
                             differ(1, 0, 0, -1) + 4 * differ(0, 0, 1, 1);
        if (along >= across) return;

        const Pixel& beyond = source.pixels[toRight <= toBelow ? PlaceOf(x + dx, y) : PlaceOf(x, y + dy)];
        const int right = 2 * x + (dx > 0), left = 2 * x + (dx < 0), below = 2 * y + (dy > 0),
                  above = 2 * y + (dy < 0);
        const auto blend = [&](int u, int v, float share) {
            result.At(u, v) = Mix(result.At(u, v), beyond, share);
        };
        // A flat or steep edge also cuts off a piece of the next corner.
        const float flat = differ(1, 0, -1, 1), steep = differ(0, 1, 1, -1);
        const bool isFlat = 2 * flat <= steep, isSteep = 2 * steep <= flat;
        blend(right, below, isFlat || isSteep ? 0.75f : 0.5f);
        if (isFlat) blend(left, below, 0.25f);
        if (isSteep) blend(right, above, 0.25f);
    }

    const Picture& source;
    std::vector<Shade> shades;
    Picture result;
};

}  // namespace

Picture Double(const Picture& picture) { return Doubler(picture).Run(); }

}  // namespace art
