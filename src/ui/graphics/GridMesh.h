#pragma once

#include <span>

#include "engine/graphics/Mesh.h"

namespace ui {

// A grid line: its position in the picture, and its texture coordinate, which decreases in mirrored parts.
struct GridLine {
    float place;
    float uv;
};

// Adds a quad for each cell between vertical and horizontal lines. Without fillsMiddle, only the cells at the
// outer lines are added.
void AddGrid(engine::Mesh& mesh, std::span<const GridLine> x, std::span<const GridLine> y,
             engine::Color8 color, bool fillsMiddle);

}  // namespace ui
