#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace engine {

// A straight piece of a letter's outline, in pixels with y up.
struct OutlineEdge {
    float x0, y0, x1, y1;
};

// The pixels for a distance field, rows from the top down. Their corner is at (left, top) in the outline.
struct FieldTarget {
    uint8_t* pixels;
    size_t pitch;
    int width, height;
    float left, top;
};

// Writes each pixel's distance from the outline: 127.5 on it, 255 at the distance "spread" inside, 0 as far
// outside. Contours may overlap, because they are filled by the nonzero winding rule.
void DrawDistanceField(std::span<const OutlineEdge> edges, float spread, const FieldTarget& target);

}  // namespace engine
