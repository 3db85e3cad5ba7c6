/*
 * Surrounds a hole with a soft edge made of a grid, and fills the rest of the rectangle with four
 * quads. Screen positions go through SetHolePositionAndSize(), which converts them and asks for a
 * new mesh. The texture is mirrored by its coordinates rather than turned.
 */
#include "ui/graphics/BackWithHole2.h"

#include <array>

#include "engine/graphics/ImageMesh.h"
#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/graphics/GridMesh.h"

namespace ui {

ENGINE_TYPE(BackWithHole2);

namespace {

// Returns the grid lines of an axis. "outside" is the texture coordinate of the two outermost lines.
std::array<GridLine, 5> FindLines(float middle, float size, float edge, float outside) {
    // The coordinates mirror around the hole: a middle of 500, a size of 100, an edge of 200 and
    // an outside of 0 give the places 200, 400, 500, 600, 800 with 0, 1, 1, 1, 0.
    const float inside = 1 - outside;
    return {{{middle - size - edge, outside},
             {middle - size, inside},
             {middle, inside},
             {middle + size, inside},
             {middle + size + edge, outside}}};
}

}  // namespace

void BackWithHole2::SetTexture(engine::Texture* value) {
    if (texture == value) return;
    texture = value;
    MarkAll();
}

void BackWithHole2::HoleSizeFromTexture() {
    if (texture) holeSize = {texture->GetWidth(), texture->GetHeight()};
}

void BackWithHole2::SetHolePosition(const glm::vec2& screenPosition) {
    SetHolePositionAndSize(screenPosition, holeSize);
}

void BackWithHole2::SetHolePositionAndSize(const glm::vec2& screenPosition, const glm::vec2& size) {
    const auto* camera = RectTransformExtension::FindCamera(GetSceneObject());
    // A point that can't be converted puts the hole in the middle of the rectangle.
    holePosition = engine::ScreenPointToLocal(GetRect(), screenPosition, camera).value_or(glm::vec2(0));
    holeSize = size;
    MarkVertices();
}

engine::Texture* BackWithHole2::GetMainTexture() const {
    return texture ? texture.Get() : Graphic::GetMainTexture();
}

void BackWithHole2::FillMesh(engine::Mesh& mesh) {
    mesh.Clear();
    const engine::Rect rect = GetPixelAdjustedRect();
    const glm::vec2 middle = holePosition + rect.GetCenter();
    // The outer coordinate is 0 across and 1 upward, so the hole gets (1, 0), the texture's lower
    // right corner.
    const auto x = FindLines(middle.x, holeSize.x, gradientRadius, 0);
    const auto y = FindLines(middle.y, holeSize.y, gradientRadius, 1);
    const engine::Color8 color = engine::ToColor8(GetColor());
    AddGrid(mesh, x, y, color, false);
    const auto darken = [&](const glm::vec2& low, const glm::vec2& high) {
        // One coordinate for the whole quad gives it one shade, that of the grid's outer left and
        // right ends beside the hole.
        engine::AddQuad(mesh, low, high, color, glm::vec2(0), glm::vec2(0));
    };
    darken(rect.GetPosition(), {x[0].place, rect.GetTop()});
    darken({x[4].place, rect.y}, {rect.GetRight(), rect.GetTop()});
    darken({x[0].place, y[4].place}, {x[4].place, rect.GetTop()});
    darken({x[0].place, rect.y}, {x[4].place, y[0].place});
}

}  // namespace ui
