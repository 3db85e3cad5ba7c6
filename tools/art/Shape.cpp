/*
 * Turns the description of a shape into pixels by way of a depth function, which tells how far
 * inside the outline a point lies, with negative values outside. DrawWhole builds that function
 * from formulas for a round rectangle with arrows, DrawSymbol from maps that a SymbolFont
 * measures. Both hand it to Draw, which derives opacity and light from it. DrawWhole takes its
 * size from BorderOfWhole, which BorderOf uses too, so the picture agrees with the borders
 * reported for stretching.
 */
#include "Shape.h"

#include <algorithm>
#include <cmath>

#include "SymbolFont.h"

namespace art {
namespace {

// The length between the borders, in pixels. Arrows need more.
constexpr int middle = 4;
// The brightness of each part.
constexpr double edgeLight = 0.16, lipLight = 0.62, faceLight = 0.92;

// Blends over one pixel across the outline: a depth of 0 gives 0.5, and 0.5 or more gives 1.
double Cover(double depth) { return std::clamp(0.5 + depth, 0.0, 1.0); }

// Returns the brightness at a point. "depth" returns how deep a point lies inside the shape.
template <class Depth>
double FindLight(const Shape& shape, const Depth& depth, double x, double y) {
    // Later steps win over earlier ones, so the dark edge covers lip and gloss. Gloss looks
    // upwards and lip downwards: a point is lit or dimmed where the shifted point has already left
    // the area inside the edge.
    double light = 1;
    if (shape.gloss) light = std::lerp(1, faceLight, Cover(depth(x, y - shape.gloss) - shape.edge));
    if (shape.lip) light = std::lerp(lipLight, light, Cover(depth(x, y + shape.lip) - shape.edge));
    if (shape.edge) light = std::lerp(edgeLight, light, Cover(depth(x, y) - shape.edge));
    return light;
}

template <class Depth>
Picture Draw(const Shape& shape, int width, int height, const Depth& depth) {
    Picture picture(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // With a soft of 4, full opacity is reached at a depth of 3.5. The next line then
            // flattens both ends of the fade.
            double opacity = std::clamp((0.5 + depth(x + 0.5, y + 0.5)) / std::max(1, shape.soft), 0.0, 1.0);
            if (shape.soft) opacity *= opacity * (3 - 2 * opacity);
            const double light = FindLight(shape, depth, x + 0.5, y + 0.5) *
                                 (1 - shape.shade / 100.0 * y / std::max(1, height - 1));
            const auto shine = [light](uint8_t part) { return uint8_t(std::lround(part * light)); };
            picture.At(x, y) = {shine(shape.tint.r), shine(shape.tint.g), shine(shape.tint.b),
                                uint8_t(std::lround(2.55 * shape.opacity * opacity))};
        }
    }
    return picture;
}

// Returns the depth in an arrow whose tip is at the origin, and which widens downwards into the rectangle.
double FindArrowDepth(int height, int root, double x, double y) {
    // Minus infinity loses in the maximum that DrawWhole takes, so a missing arrow adds nothing.
    if (!height) return -INFINITY;
    return std::min((y - std::abs(x)) / std::sqrt(2), height + root - y);
}

std::array<int, 4> BorderOfWhole(const Shape& shape) {
    const int corner = shape.hollow ? shape.hollow + std::max(shape.line, shape.edge) : shape.radius;
    const int all = std::max({corner, shape.line, shape.soft}) + shape.lip + 1;
    return {all + shape.left, all + shape.down, all + shape.right, all + shape.up};
}

Picture DrawWhole(const Shape& shape) {
    const auto [left, bottom, right, top] = BorderOfWhole(shape);
    // Arrow sides slope by 45 degrees, so an arrow of height 5 is 10 wide at its foot. The middle
    // grows by that much to hold it.
    const int width = left + right + middle + 2 * std::max(shape.up, shape.down),
              height = bottom + top + middle + 2 * std::max(shape.left, shape.right);
    // The center of the rectangle without its arrows, and how far its straight edges reach from there.
    const double centerX = (width + shape.left - shape.right) / 2.0,
                 centerY = (height + shape.up - shape.down) / 2.0;
    const double straightX = (width - shape.left - shape.right) / 2.0 - shape.radius,
                 straightY = (height - shape.up - shape.down) / 2.0 - shape.radius;
    return Draw(shape, width, height, [&](double x, double y) {
        const double beyondX = std::abs(x - centerX) - straightX, beyondY = std::abs(y - centerY) - straightY;
        double depth = shape.radius - std::hypot(std::max(beyondX, 0.0), std::max(beyondY, 0.0)) -
                       std::min(std::max(beyondX, beyondY), 0.0);
        // The hypotenuse is the distance from the rectangle's sharp corner, so this cuts a circle
        // out of it.
        if (shape.hollow)
            depth =
                std::min(depth, std::hypot(shape.radius - beyondX, shape.radius - beyondY) - shape.hollow);
        depth = std::max({depth, FindArrowDepth(shape.up, shape.radius, x - centerX, y),
                          FindArrowDepth(shape.down, shape.radius, x - centerX, height - y),
                          FindArrowDepth(shape.left, shape.radius, y - centerY, x),
                          FindArrowDepth(shape.right, shape.radius, y - centerY, width - x)});
        // Keeps a band inside the outline, arrows included. With a line of 4, a depth of 1 stays
        // 1, but 6 becomes -2 and is clear.
        return shape.line ? std::min(depth, shape.line - depth) : depth;
    });
}

}  // namespace

std::array<int, 4> BorderOf(const Shape& shape) {
    std::array<int, 4> border = BorderOfWhole(shape);
    // The side where DrawShape cuts has no border left.
    if (shape.part != Shape::Part::whole) border[2] = 0;
    if (shape.part == Shape::Part::corner) border[1] = 0;
    return border;
}

Picture DrawShape(const Shape& shape) {
    const Picture whole = DrawWhole(shape);
    if (shape.part == Shape::Part::whole) return whole;
    const int height = shape.part == Shape::Part::corner ? whole.height / 2 : whole.height;
    return CutOut(whole, {0, 0, whole.width / 2, height}, 0);
}

Picture DrawSymbol(const Shape& shape, const SymbolFont& font) {
    const DepthMap map = font.Measure(shape.symbol, shape.size);
    if (map.depths.empty()) return {};
    // The dark outline lies outside the symbol, so that it covers no thin strokes. The front hangs below.
    const auto measure = [&shape](const DepthMap& symbol) {
        // Joins the symbol with a copy shifted down by the lip. Adding the edge moves the outline
        // outwards, and FindLight subtracts it again, so the bright part keeps the symbol's own
        // size.
        return [&shape, &symbol](double x, double y) {
            return std::max(symbol.At(x, y), symbol.At(x, y - shape.lip)) + shape.edge;
        };
    };
    const int height = map.height + shape.lip;
    const Picture picture = Draw(shape, map.width, height, measure(map));
    if (shape.ground.empty()) return picture;
    const DepthMap ground = font.Measure(shape.ground, shape.size);
    if (ground.depths.empty()) return {};
    Shape flat = shape;
    // The ground is drawn at the symbol's size, as LayOver needs.
    flat.gloss = 0;
    for (uint8_t* part : {&flat.tint.r, &flat.tint.g, &flat.tint.b}) *part = uint8_t(*part * lipLight);
    return LayOver(Draw(flat, map.width, height, measure(ground)), picture);
}

}  // namespace art
