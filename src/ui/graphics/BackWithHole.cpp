/*
 * Builds a dark rectangle with a soft hole out of 16 grid cells around the hole's middle and four
 * plain quads for the rest. Screen positions are converted to local ones and end in SetHole(),
 * which asks for a new mesh only if something has changed. A followed rectangle is read again at
 * each late update, so it overrides positions set by hand.
 */
#include "ui/graphics/BackWithHole.h"

#include <array>
#include <glm/common.hpp>

#include "engine/types/DefineType.h"
#include "ui/controls/RectUtils.h"

namespace ui {

ENGINE_TYPE(BackWithHole);

namespace {

using engine::Rect;

// A cell of the 4 x 4 grid around the middle of the hole. The outer cells are the hole's soft edge.
struct Cell {
    int column;
    int row;
    // Edge is the strip at the top of the texture, OtherEdge the one at its left. Neighbours in
    // the ring alternate between them, because each quarter of the hole turns the texture further.
    enum Piece { Corner, Edge, OtherEdge, Inside } piece;
};
constexpr std::array<Cell, 16> cells{{{0, 0, Cell::Corner},
                                      {0, 1, Cell::Edge},
                                      {0, 2, Cell::OtherEdge},
                                      {0, 3, Cell::Corner},
                                      {1, 3, Cell::Edge},
                                      {2, 3, Cell::OtherEdge},
                                      {3, 3, Cell::Corner},
                                      {3, 2, Cell::Edge},
                                      {3, 1, Cell::OtherEdge},
                                      {3, 0, Cell::Corner},
                                      {2, 0, Cell::Edge},
                                      {1, 0, Cell::OtherEdge},
                                      {1, 1, Cell::Inside},
                                      {1, 2, Cell::Inside},
                                      {2, 2, Cell::Inside},
                                      {2, 1, Cell::Inside}}};

// Returns the grid lines on one axis.
std::array<float, 5> FindLines(float middle, float size, float edge) {
    // A middle of 500, a size of 100 and an edge of 200 give 200, 400, 500, 600 and 800.
    return {middle - size - edge, middle - size, middle, middle + size, middle + size + edge};
}

// Returns the part of the texture that cells of this kind show.
Rect FindPiece(Cell::Piece piece, float split) {
    // With a split of 0.25, Corner takes the upper left {0, 0.25, 0.75, 0.75} and Inside the lower
    // right {0.75, 0, 0.25, 0.25}.
    const bool isRight = piece == Cell::Edge || piece == Cell::Inside;
    const bool isTop = piece == Cell::Corner || piece == Cell::Edge;
    return {isRight ? 1 - split : 0, isTop ? split : 0, isRight ? split : 1 - split,
            isTop ? 1 - split : split};
}

// The order, clockwise from the lower left, matters: Builder turns the texture by shifting the
// index.
std::array<glm::vec2, 4> GetCorners(const Rect& rect) {
    return {{{rect.x, rect.y},
             {rect.x, rect.GetTop()},
             {rect.GetRight(), rect.GetTop()},
             {rect.GetRight(), rect.y}}};
}

// Adds quads, clamped to the rectangle.
class Builder {
public:
    Builder(engine::Mesh& mesh, const Rect& bounds, const engine::Color& color)
        : mesh(mesh), bounds(bounds), color(engine::ToColor8(color)) {}

    // Adds a quad, with its texture rotated by this many quarter turns.
    void Add(const Rect& place, const Rect& piece, size_t turn) {
        const auto corners = GetCorners(place), coordinates = GetCorners(piece);
        const int first = mesh.GetVertexCount();
        for (size_t i = 0; i < 4; ++i) {
            // Quads beyond the rectangle collapse to nothing: with an upper bound of 100, a cell
            // from 120 to 150 goes from 100 to 100. The texture coordinates stay as they are, so a
            // cell that is partly outside is squeezed, not cut.
            const glm::vec2 point =
                glm::clamp(corners[i], bounds.GetPosition(), bounds.GetPosition() + bounds.GetSize());
            mesh.AddVertex({point, 0}, color, coordinates[(i + turn) % 4]);
        }
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first, first + 2, first + 3);
    }

private:
    engine::Mesh& mesh;
    const Rect& bounds;
    engine::Color8 color;
};

Rect Between(float left, float bottom, float right, float top) {
    return {left, bottom, right - left, top - bottom};
}

}  // namespace

void BackWithHole::SetTexture(engine::Texture* value) {
    if (texture == value) return;
    texture = value;
    MarkAll();
}

engine::Texture* BackWithHole::GetMainTexture() const {
    return texture ? texture.Get() : &engine::GetWhiteTexture();
}

void BackWithHole::HoleSizeFromTexture() {
    if (texture) holeSize = {texture->GetWidth(), texture->GetHeight()};
}

void BackWithHole::SetHolePosition(const glm::vec2& screenPosition) {
    const auto* camera = RectTransformExtension::FindCamera(GetSceneObject());
    SetHole(RectUtils::ScreenRect2LocalRect(GetRect(), {screenPosition.x, screenPosition.y, 0, 0}, camera)
                .GetPosition(),
            holeSize);
}

void BackWithHole::SetHoleRect(const Rect& screenRect) {
    const auto* camera = RectTransformExtension::FindCamera(GetSceneObject());
    const Rect local = RectUtils::ScreenRect2LocalRect(GetRect(), screenRect, camera);
    // SetHole() measures from the middle, so a rectangle 100 wide gives a hole that reaches 100 to
    // each side.
    SetHole(local.GetCenter(), local.GetSize());
}

void BackWithHole::SetHole(const glm::vec2& position, const glm::vec2& size) {
    if (position == holePosition && size == holeSize) return;
    holePosition = position;
    holeSize = size;
    MarkVertices();
}

void BackWithHole::SetFollowRect(ScreenRectProvider value) {
    followRect = std::move(value);
    // Moves the hole at once instead of at the next late update.
    UpdateFollow();
}

void BackWithHole::UpdateFollow() {
    if (followRect) SetHoleRect(followRect());
}

void BackWithHole::FillMesh(engine::Mesh& mesh) {
    mesh.Clear();
    const Rect rect = GetPixelAdjustedRect();
    const glm::vec2 middle = holePosition + rect.GetCenter();
    const auto x = FindLines(middle.x, holeSize.x, gradientRadius);
    const auto y = FindLines(middle.y, holeSize.y, gradientRadius);
    Builder builder(mesh, rect, GetColor());
    for (const Cell& cell : cells) {
        // The texture is the upper left quarter of the hole, and is turned for the others.
        constexpr size_t turns[2][2] = {{1, 0}, {2, 3}};
        // The turn brings the texture's lower right corner to the hole's middle: in the lower left
        // quarter, corner 2 of the inside cell takes coordinate (2 + 1) % 4 = 3.
        builder.Add(Between(x[cell.column], y[cell.row], x[cell.column + 1], y[cell.row + 1]),
                    FindPiece(cell.piece, textEdge), turns[cell.column / 2][cell.row / 2]);
    }
    // A piece without a size, so that the whole quad shows the texture's upper left corner.
    constexpr Rect darkest{0, 1, 0, 0};
    // The side quads take the full height and the other two only the width of the grid, so that
    // none overlap and darken twice.
    builder.Add(Between(rect.x, rect.y, x[0], rect.GetTop()), darkest, 0);
    builder.Add(Between(x[4], rect.y, rect.GetRight(), rect.GetTop()), darkest, 0);
    builder.Add(Between(x[0], y[4], x[4], rect.GetTop()), darkest, 0);
    builder.Add(Between(x[0], rect.y, x[4], y[0]), darkest, 0);
}

}  // namespace ui
