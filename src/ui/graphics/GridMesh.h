#pragma once

#include <span>

#include "engine/graphics/Mesh.h"

namespace ui {

// A line across a picture: where it lies, and which line of the texture lies there. Mirrored parts run
// backwards through the texture.
struct GridLine {
    float place;
    float uv;
};

// Adds a quad for each cell between upright and level lines. The middle are all cells that touch no outer
// line.
void AddGrid(engine::Mesh& mesh, std::span<const GridLine> x, std::span<const GridLine> y,
             engine::Color8 color, bool fillsMiddle);

}  // namespace ui
