/*
 * Builds one quad per cell from two lists of grid lines, given in ascending order. Neighboring
 * cells read the same line, so they share both place and texture coordinate there.
 */
#include "ui/graphics/GridMesh.h"

#include "engine/graphics/ImageMesh.h"

namespace ui {

void AddGrid(engine::Mesh& mesh, std::span<const GridLine> x, std::span<const GridLine> y,
             engine::Color8 color, bool fillsMiddle) {
    const auto isInside = [](size_t cell, std::span<const GridLine> lines) {
        // Five lines make cells 0 to 3, of which 1 and 2 are inside. Adding to cell, not
        // subtracting from the unsigned size, keeps this correct for short lists.
        return cell > 0 && cell + 2 < lines.size();
    };
    for (size_t column = 0; column + 1 < x.size(); ++column) {
        for (size_t row = 0; row + 1 < y.size(); ++row) {
            if (!fillsMiddle && isInside(column, x) && isInside(row, y)) continue;
            engine::AddQuad(mesh, {x[column].place, y[row].place}, {x[column + 1].place, y[row + 1].place},
                            color, {x[column].uv, y[row].uv}, {x[column + 1].uv, y[row + 1].uv});
        }
    }
}

}  // namespace ui
