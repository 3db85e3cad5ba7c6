#include "Shape.h"

#include <algorithm>
#include <cmath>

namespace art {
namespace {

// Pixels between the borders.
constexpr int middle = 4;

}  // namespace

int BorderOf(const Shape& shape) { return std::max({shape.radius, shape.line, shape.soft}) + 1; }

Picture DrawShape(const Shape& shape) {
    const int size = 2 * BorderOf(shape) + middle;
    Picture picture(size, size);
    const double half = size / 2.0, straight = half - shape.radius;
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const double beyondX = std::abs(x + 0.5 - half) - straight,
                         beyondY = std::abs(y + 0.5 - half) - straight;
            // To the outline, more than 0 outside.
            const double distance = std::hypot(std::max(beyondX, 0.0), std::max(beyondY, 0.0)) +
                                    std::min(std::max(beyondX, beyondY), 0.0) - shape.radius;
            double opacity = std::clamp((0.5 - distance) / std::max(1, shape.soft), 0.0, 1.0);
            if (shape.soft) opacity *= opacity * (3 - 2 * opacity);
            if (shape.line) opacity *= std::clamp(0.5 + distance + shape.line, 0.0, 1.0);
            const auto light = uint8_t(std::lround(255 * (1 - shape.shade / 100.0 * y / (size - 1))));
            picture.At(x, y) = {light, light, light, uint8_t(std::lround(255 * opacity))};
        }
    }
    return picture;
}

}  // namespace art
