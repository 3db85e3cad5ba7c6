/*
 * Turns the description of an image into quads, and finds the opacity under a point of such an
 * image. The Build functions replace what the mesh holds, while the Add functions append to it.
 * Most of them work on two boxes in step, one of positions and one of texture coordinates, and cut
 * both by the same fractions, so that the picture is cropped rather than squeezed. Boxes, borders
 * and margins are ordered left, bottom, right, top, so component axis + 2 is the high side of
 * component axis. ReadOpacity() goes the opposite way, from a point through MapToSprite() to a
 * place in the texture. No state is kept between calls.
 */
#include "engine/graphics/ImageMesh.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/common.hpp>

namespace engine {

namespace {

// Positions or texture coordinates of a quad: lower left, upper left, upper right, lower right.
using Corners = std::array<glm::vec2, 4>;
// Edges of columns or rows.
using Lines = std::array<float, 4>;

constexpr float quarterTurn = 1.5707964f;
// As a share of one swept quad: less than this isn't drawn, and a sweep this close to 1 can count
// as complete.
constexpr float nothing = 0.001f;
// If there would be more tiles, they are made larger: nobody could tell so many apart.
constexpr float maxTiles = 16384;

// This and the next helpers return zeros for a shape without a sprite, so the builders need no
// check for null: borders and margins vanish, and all texture coordinates become 0.
glm::vec4 GetOuter(const ImageShape& shape) {
    return shape.sprite ? shape.sprite->GetOuterUv() : glm::vec4(0);
}
glm::vec4 GetInner(const ImageShape& shape) {
    return shape.sprite ? shape.sprite->GetInnerUv() : glm::vec4(0);
}
glm::vec4 GetBorder(const ImageShape& shape) { return shape.sprite ? shape.sprite->border : glm::vec4(0); }
glm::vec4 GetMargin(const ImageShape& shape) { return shape.sprite ? shape.sprite->margin : glm::vec4(0); }
bool HasBorder(const ImageShape& shape) { return shape.sprite && shape.sprite->HasBorder(); }

// This form returns exactly "from" at 0 and "to" at 1, and neighboring parts compute their common
// edge from the same numbers, so halves and quarters meet without a gap.
float Mix(float from, float to, float t) { return from * (1 - t) + to * t; }

// Returns 0 instead of dividing by 0, for a rect without an extent.
float Divide(float value, float by) { return by == 0 ? 0 : value / by; }

Corners MakeCorners(const glm::vec4& box) {
    return {{{box.x, box.y}, {box.x, box.w}, {box.z, box.w}, {box.z, box.y}}};
}

// Returns a part of a box. The part {0, 0, 0.5, 1} is the left half.
Corners CutBox(const glm::vec4& box, const glm::vec4& part) {
    return MakeCorners({Mix(box.x, box.z, part.x), Mix(box.y, box.w, part.y), Mix(box.x, box.z, part.z),
                        Mix(box.y, box.w, part.w)});
}

// Expects the order of Corners. Both triangles share the diagonal from the first to the third
// corner and run clockwise. After a cut two corners may coincide; then one triangle is empty and
// the other shows the wedge.
void AddCorners(Mesh& mesh, const Corners& positions, const Corners& uvs, Color8 color) {
    const int first = mesh.GetVertexCount();
    for (int i = 0; i < 4; ++i) mesh.AddVertex({positions[i], 0}, color, uvs[i]);
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first + 2, first + 3, first);
}

// Cuts a quad along a ray from one of its corners. Keeps the part between the ray and the horizontal side or,
// when inverted, between the ray and the vertical side.
void CutCorners(Corners& corners, float cosine, float sine, bool isInverted, int corner) {
    // In the order of Corners the neighbor along the horizontal side comes before an even corner
    // but after an odd one. So "beside" always has the height of the pivot, and "above" is
    // straight over or under it.
    const bool isOdd = corner % 2 == 1;
    const glm::vec2 pivot = corners[corner];
    glm::vec2& opposite = corners[(corner + 2) % 4];
    glm::vec2& beside = corners[(corner + (isOdd ? 1 : 3)) % 4];
    glm::vec2& above = corners[(corner + (isOdd ? 3 : 1)) % 4];
    // Where the ray leaves the quad.
    const float across = std::min(1.0f, cosine / sine);
    // Both are fractions of the quad's sides, so 45 degrees hits the opposite corner even if the
    // quad isn't square. At 30 degrees "up" is 0.58 and "across" is limited to 1: the ray leaves
    // through the far vertical side, and the part next to the horizontal side is a triangle. At 60
    // degrees it is the other way round, and that part has four corners.
    const float up = std::min(1.0f, sine / cosine);
    if (isInverted) {
        opposite.x = beside.x = Mix(pivot.x, opposite.x, across);
        beside.y = Mix(pivot.y, opposite.y, up);
    } else {
        // Only heights change before "above.x" reads the horizontal position of the opposite
        // corner, so that position is still the original one.
        opposite.y = above.y = Mix(pivot.y, opposite.y, up);
        above.x = Mix(pivot.x, opposite.x, across);
    }
}

// One quad to be swept around one of its corners. The amount may lie outside of 0 to 1, because
// the callers subtract what earlier quads have covered; AddSwept() limits it.
struct Sweep {
    float amount;
    bool isClockwise;
    int corner;
};

// Takes the corners by value, since it cuts its own copies. Positions and texture coordinates get
// the same cut, which keeps the picture in place while the edge moves over it.
void AddSwept(Mesh& mesh, Corners positions, Corners uvs, Color8 color, const Sweep& sweep) {
    const float amount = std::clamp(sweep.amount, 0.0f, 1.0f);
    if (amount < nothing) return;
    // Tells whether the sweep starts at the vertical side of the pivot. Clockwise around the lower
    // left corner it does: an amount of 0.25 gives a ray at 67.5 degrees, and the part between it
    // and the vertical side is kept. Around an odd corner the directions are mirrored.
    const bool isInverted = sweep.isClockwise != (sweep.corner % 2 == 1);
    // A complete sweep from the horizontal side must skip the cut: as a float, a quarter turn is
    // slightly more than the exact one, so its cosine is negative and sine / cosine would be a
    // huge negative number. A complete inverted sweep has an angle of 0, where cosine / sine is
    // infinite and gets limited to 1, leaving the quad whole.
    if (isInverted || amount <= 1 - nothing) {
        const float angle = (isInverted ? 1 - amount : amount) * quarterTurn;
        const float cosine = std::cos(angle);
        const float sine = std::sin(angle);
        CutCorners(positions, cosine, sine, isInverted, sweep.corner);
        CutCorners(uvs, cosine, sine, isInverted, sweep.corner);
    }
    AddCorners(mesh, positions, uvs, color);
}

// Fills by 180 degrees: two halves, each swept around the middle of one side.
void AddHalfTurn(Mesh& mesh, const ImageShape& shape, const glm::vec4& box, const glm::vec4& uv) {
    // The origin is the middle of a side: 0 is the bottom, 1 the left, 2 the top and 3 the right.
    // Even origins split the box into left and right halves, odd ones into upper and lower halves.
    const int origin = shape.fillOrigin & 3;
    for (int side = 0; side < 2; ++side) {
        const bool isFirst = side == (origin > 1 ? 1 : 0);
        glm::vec4 part;
        if (origin % 2 == 0)
            part = isFirst ? glm::vec4(0, 0, 0.5f, 1) : glm::vec4(0.5f, 0, 1, 1);
        else
            part = isFirst ? glm::vec4(0, 0.5f, 1, 1) : glm::vec4(0, 0, 1, 0.5f);
        // How many halves are filled before this one. With a fill amount of 0.75, the halves get
        // 1.5 and 0.5: the first is drawn whole and the second is swept by 45 degrees of its quad.
        const auto before = static_cast<float>(shape.isClockwise ? side : 1 - side);
        AddSwept(mesh, CutBox(box, part), CutBox(uv, part), shape.color,
                 {2 * shape.fillAmount - before, shape.isClockwise, (side + origin + 3) % 4});
    }
}

// Fills by 360 degrees: four quarters, each swept around the center.
void AddFullTurn(Mesh& mesh, const ImageShape& shape, const glm::vec4& box, const glm::vec4& uv) {
    // In the order of Corners, so that the corner of part i that touches the center is (i + 2) %
    // 4.
    static constexpr glm::vec4 parts[] = {
        {0, 0, 0.5f, 0.5f}, {0, 0.5f, 0.5f, 1}, {0.5f, 0.5f, 1, 1}, {0.5f, 0, 1, 0.5f}};
    for (int corner = 0; corner < 4; ++corner) {
        // The position of this quarter in clockwise order, counted from the one where the fill
        // starts. An amount of 0.6 covers 2.4 quarters: two are whole, the third gets 0.4, and the
        // last gets -0.6 and is skipped.
        const int quarter = (corner + shape.fillOrigin) & 3;
        const auto before = static_cast<float>(shape.isClockwise ? quarter : 3 - quarter);
        AddSwept(mesh, CutBox(box, parts[corner]), CutBox(uv, parts[corner]), shape.color,
                 {4 * shape.fillAmount - before, shape.isClockwise, (corner + 2) % 4});
    }
}

// Keeps a fraction of the box along an axis (0 or 1), starting at its low or its high edge.
void CutStraight(glm::vec4& box, int axis, bool isFromHigh, float amount) {
    const float extent = (box[axis + 2] - box[axis]) * amount;
    if (isFromHigh)
        box[axis] = box[axis + 2] - extent;
    else
        box[axis + 2] = box[axis] + extent;
}

// Calls add(from, to, uvFrom, uvTo) for each tile of a line; the last one is cut.
template <class Add>
void ForEachTile(float from, float to, float tile, float uvFrom, float uvTo, Add add) {
    // A line from 0 to 250 with tiles of 100 gives two whole tiles and one from 200 to 250, which
    // shows the first half of the texture range. An empty or reversed line gives none.
    while (from < to) {
        const float next = from + tile;
        if (next > to)
            add(from, to, uvFrom, uvFrom + (uvTo - uvFrom) * (to - from) / tile);
        else
            add(from, next, uvFrom, uvTo);
        // Stops when adding the tile no longer changes the position, as with a tile of 0 or one
        // too small for the precision of a float. Otherwise the loop would never end.
        if (!(next > from)) break;
        from = next;
    }
}

// Cuts off the part of a quad whose texture coordinates lie outside of the sprite: packing has removed these
// transparent edges, and other sprites lie there.
void CutToSprite(glm::vec4& box, glm::vec4& uv, const glm::vec4& outer) {
    for (int axis = 0; axis < 2; ++axis) {
        // Positions per unit of texture coordinates, taken before either box changes. For a box
        // from 0 to 10 with coordinates from -0.1 to 0.4 and a sprite that starts at 0, the scale
        // is 20, so the box now starts at 2. A quad entirely outside ends up reversed, which the
        // caller must check.
        const float scale = Divide(box[axis + 2] - box[axis], uv[axis + 2] - uv[axis]);
        const float low = std::max(outer[axis] - uv[axis], 0.0f);
        const float high = std::max(uv[axis + 2] - outer[axis + 2], 0.0f);
        box[axis] += low * scale;
        box[axis + 2] -= high * scale;
        uv[axis] += low;
        uv[axis + 2] -= high;
    }
}

// Returns the size of the sprite's repeating middle, or the whole area if the borders leave no middle.
glm::vec2 GetTile(const ImageShape& shape, const glm::vec2& area) {
    const glm::vec4 border = GetBorder(shape);
    const glm::vec2 size = shape.sprite ? shape.sprite->rect.GetSize() : glm::vec2(100);
    glm::vec2 tile = (size - glm::vec2(border.x + border.z, border.y + border.w)) / shape.pixelsPerUnit;
    for (int axis = 0; axis < 2; ++axis)
        if (!(tile[axis] > 0)) tile[axis] = area[axis];
    // The constant comes first in std::max() on purpose: for an empty area the division is 0 / 0,
    // and the comparison with NaN then yields 1. If 65536 tiles would fill both axes, the tile is
    // doubled in each direction, which leaves 16384.
    const float count = std::max(1.0f, area.x / tile.x) * std::max(1.0f, area.y / tile.y);
    return count > maxTiles ? tile * std::sqrt(count / maxTiles) : tile;
}

}  // namespace

// Appends a quad with two sets of texture coordinates. If "low" and "high" are swapped on one
// axis, the picture is mirrored and the triangles run counterclockwise.
void AddQuad(Mesh& mesh, const glm::vec2& low, const glm::vec2& high, Color8 color, const glm::vec2& uvLow,
             const glm::vec2& uvHigh, const glm::vec2& secondLow, const glm::vec2& secondHigh) {
    const int first = mesh.GetVertexCount();
    const auto add = [&](float x, float y, float u, float v, float secondU, float secondV) {
        mesh.AddVertex({{x, y, 0}, color, {u, v, 0, 0}, {secondU, secondV, 0, 0}});
    };
    add(low.x, low.y, uvLow.x, uvLow.y, secondLow.x, secondLow.y);
    add(low.x, high.y, uvLow.x, uvHigh.y, secondLow.x, secondHigh.y);
    add(high.x, high.y, uvHigh.x, uvHigh.y, secondHigh.x, secondHigh.y);
    add(high.x, low.y, uvHigh.x, uvLow.y, secondHigh.x, secondLow.y);
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first + 2, first + 3, first);
}

// Shrinks opposite borders in proportion when they don't fit, so that they meet instead of
// overlapping. Borders of 30 and 10 in a width of 20 become 15 and 5. Borders and rect must be in
// the same unit.
glm::vec4 GetAdjustedBorders(glm::vec4 border, const Rect& rect) {
    const glm::vec2 size = rect.GetSize();
    for (int axis = 0; axis < 2; ++axis) {
        const float total = border[axis] + border[axis + 2];
        if (total == 0 || size[axis] >= total) continue;
        border[axis] *= size[axis] / total;
        border[axis + 2] *= size[axis] / total;
    }
    return border;
}

// Returns the box that the sprite's stored pixels cover, including the position of the rect.
// Without a sprite of positive size it is the whole rect.
glm::vec4 GetDrawingDimensions(const ImageShape& shape) {
    Rect rect = shape.rect;
    const glm::vec2 size = shape.sprite ? shape.sprite->rect.GetSize() : glm::vec2(0);
    if (size.x <= 0 || size.y <= 0) return {rect.x, rect.y, rect.GetRight(), rect.GetTop()};
    // Shrinks one side to the proportions of the sprite, and the pivot divides the free space. A
    // sprite of 200 x 100 in a rect of 100 x 100 gets a height of 50, and with a pivot of 0.5 it
    // moves up by 25.
    if (shape.preservesAspect) {
        const float ratio = size.x / size.y;
        if (ratio > rect.width / rect.height) {
            const float height = rect.width / ratio;
            rect.y += (rect.height - height) * shape.pivot.y;
            rect.height = height;
        } else {
            const float width = rect.height * ratio;
            rect.x += (rect.width - width) * shape.pivot.x;
            rect.width = width;
        }
    }
    const glm::vec4 margin = GetMargin(shape);
    const float width = std::max(1.0f, std::nearbyint(size.x));
    const float height = std::max(1.0f, std::nearbyint(size.y));
    return {rect.x + rect.width * margin.x / width, rect.y + rect.height * margin.y / height,
            rect.x + rect.width * (width - margin.z) / width,
            rect.y + rect.height * (height - margin.w) / height};
}

void BuildSimpleImage(Mesh& mesh, const ImageShape& shape) {
    glm::vec2 repeat{0};
    // The second texture coordinates start at 0 and span the quad. With "keepsAspect", a repeat of
    // 4 on a rect of 200 x 100 becomes 4 x 2.
    if (shape.secondUv) {
        repeat = glm::vec2(shape.secondUv->repeat);
        if (shape.secondUv->keepsAspect) repeat.y *= Divide(shape.rect.height, shape.rect.width);
    }
    const glm::vec4 box = GetDrawingDimensions(shape);
    const glm::vec4 uv = GetOuter(shape);
    mesh.Clear();
    mesh.Reserve(1);
    AddQuad(mesh, {box.x, box.y}, {box.z, box.w}, shape.color, {uv.x, uv.y}, {uv.z, uv.w}, {0, 0}, repeat);
}

void BuildSlicedImage(Mesh& mesh, const ImageShape& shape) {
    // Without borders there is nothing to slice, and the image is stretched over its rect. The
    // copy turns off the aspect, since slicing ignores it as well.
    if (!HasBorder(shape)) {
        ImageShape whole = shape;
        whole.preservesAspect = false;
        return BuildSimpleImage(mesh, whole);
    }
    const Rect& rect = shape.rect;
    const glm::vec4 outer = GetOuter(shape);
    const glm::vec4 inner = GetInner(shape);
    const glm::vec4 margin = GetMargin(shape) / shape.pixelsPerUnit;
    const glm::vec4 border = GetAdjustedBorders(GetBorder(shape) / shape.pixelsPerUnit, rect);
    // Four edges make three columns, relative to the rect. With a width of 100, borders of 10 and
    // 20 and no margin they are 0, 10, 80 and 100: the outer columns keep their size and the
    // middle one stretches. Each edge pairs with the texture coordinate at the same index.
    const Lines x{margin.x, border.x, rect.width - border.z, rect.width - margin.z};
    const Lines y{margin.y, border.y, rect.height - border.w, rect.height - margin.w};
    const Lines u{outer.x, inner.x, inner.z, outer.z};
    const Lines v{outer.y, inner.y, inner.w, outer.w};
    // The second texture coordinates have the same scale on both axes, so that their texture isn't distorted.
    const float scale = shape.secondUv ? Divide(shape.secondUv->repeat, rect.width) : 0;
    const Lines secondU{0, border.x * scale, (rect.width - border.z) * scale, rect.width * scale};
    const Lines secondV{0, border.y * scale, (rect.height - border.w) * scale, rect.height * scale};

    mesh.Clear();
    mesh.Reserve(9);
    const glm::vec2 origin = rect.GetPosition();
    for (int column = 0; column < 3; ++column) {
        for (int row = 0; row < 3; ++row) {
            if (column == 1 && row == 1 && !shape.fillsCenter) continue;
            AddQuad(mesh, origin + glm::vec2(x[column], y[row]),
                    origin + glm::vec2(x[column + 1], y[row + 1]), shape.color, {u[column], v[row]},
                    {u[column + 1], v[row + 1]}, {secondU[column], secondV[row]},
                    {secondU[column + 1], secondV[row + 1]});
        }
    }
}

void BuildTiledImage(Mesh& mesh, const ImageShape& shape) {
    const Rect& rect = shape.rect;
    const glm::vec4 outer = GetOuter(shape);
    const glm::vec4 inner = GetInner(shape);
    const glm::vec4 border = GetAdjustedBorders(GetBorder(shape) / shape.pixelsPerUnit, rect);
    const float left = border.x;
    const float bottom = border.y;
    const float right = rect.width - border.z;
    const float top = rect.height - border.w;
    // The middle and the edges share this tile size, so their seams line up.
    const glm::vec2 tile = GetTile(shape, {right - left, top - bottom});

    mesh.Clear();
    const glm::vec2 origin = rect.GetPosition();
    // Takes both boxes by value because CutToSprite() changes them. The check then drops quads
    // without an area, such as those of a missing border or of a tile that lies wholly in the
    // removed margin.
    const auto add = [&](glm::vec4 box, glm::vec4 uv) {
        CutToSprite(box, uv, outer);
        if (box.x < box.z && box.y < box.w)
            AddQuad(mesh, origin + glm::vec2(box.x, box.y), origin + glm::vec2(box.z, box.w), shape.color,
                    {uv.x, uv.y}, {uv.z, uv.w});
    };
    const auto forEachRow = [&](auto act) { ForEachTile(bottom, top, tile.y, inner.y, inner.w, act); };
    const auto forEachColumn = [&](auto act) { ForEachTile(left, right, tile.x, inner.x, inner.z, act); };

    if (shape.fillsCenter) {
        forEachRow([&](float y1, float y2, float v1, float v2) {
            forEachColumn([&](float x1, float x2, float u1, float u2) {
                add({x1, y1, x2, y2}, {u1, v1, u2, v2});
            });
        });
    }
    if (!HasBorder(shape)) return;
    // The left and right borders repeat along the height only, and the bottom and top ones along
    // the width only. The corners are drawn once.
    forEachRow([&](float y1, float y2, float v1, float v2) {
        add({0, y1, left, y2}, {outer.x, v1, inner.x, v2});
        add({right, y1, rect.width, y2}, {inner.z, v1, outer.z, v2});
    });
    forEachColumn([&](float x1, float x2, float u1, float u2) {
        add({x1, 0, x2, bottom}, {u1, outer.y, u2, inner.y});
        add({x1, top, x2, rect.height}, {u1, inner.w, u2, outer.w});
    });
    add({0, 0, left, bottom}, {outer.x, outer.y, inner.x, inner.y});
    add({right, 0, rect.width, bottom}, {inner.z, outer.y, outer.z, inner.y});
    add({0, top, left, rect.height}, {outer.x, inner.w, inner.x, outer.w});
    add({right, top, rect.width, rect.height}, {inner.z, inner.w, outer.z, outer.w});
}

void BuildFilledImage(Mesh& mesh, const ImageShape& shape) {
    mesh.Clear();
    // Negated so that NaN is rejected too. The mesh is already cleared, so such an image is empty.
    if (!(shape.fillAmount >= nothing)) return;
    glm::vec4 box = GetDrawingDimensions(shape);
    glm::vec4 uv = GetOuter(shape);
    const bool isStraight =
        shape.fillMethod == FillMethod::Horizontal || shape.fillMethod == FillMethod::Vertical;
    if (isStraight) {
        const int axis = shape.fillMethod == FillMethod::Horizontal ? 0 : 1;
        // An origin of 1 fills from the right or the top, any other from the left or the bottom.
        CutStraight(box, axis, shape.fillOrigin == 1, shape.fillAmount);
        CutStraight(uv, axis, shape.fillOrigin == 1, shape.fillAmount);
    }
    if (isStraight || shape.fillAmount >= 1)
        AddCorners(mesh, MakeCorners(box), MakeCorners(uv), shape.color);
    else if (shape.fillMethod == FillMethod::Radial90)
        AddSwept(mesh, MakeCorners(box), MakeCorners(uv), shape.color,
                 {shape.fillAmount, shape.isClockwise, shape.fillOrigin & 3});
    else if (shape.fillMethod == FillMethod::Radial180)
        AddHalfTurn(mesh, shape, box, uv);
    else if (shape.fillMethod == FillMethod::Radial360)
        AddFullTurn(mesh, shape, box, uv);
}

void BuildSlicedBar(Mesh& mesh, const ImageShape& shape) {
    if (!HasBorder(shape)) return BuildSlicedImage(mesh, shape);
    const Rect& rect = shape.rect;
    const glm::vec4 outer = GetOuter(shape);
    const glm::vec4 margin = GetMargin(shape) / shape.pixelsPerUnit;
    const glm::vec4 border = GetAdjustedBorders(GetBorder(shape) / shape.pixelsPerUnit, rect);
    const float end = shape.fillAmount * rect.width;
    const float rightCap = rect.width - border.z;
    const float perUnit = Divide(outer.z - outer.x, shape.sprite->rect.width);
    const float perHeight = Divide(outer.w - outer.y, rect.height);

    // A bar that ends within the left border shows only the matching part of that border's
    // texture.
    const float leftEnd = outer.x + perUnit * std::min(end, border.x);
    const float rightStart = outer.x + perUnit * (shape.sprite->rect.width - border.z);
    const Lines x{margin.x, std::min(end, border.x), std::min(end, rightCap), end};
    const Lines u{outer.x, leftEnd, rightStart, rightStart + perUnit * (end - rightCap)};
    const Lines y{margin.y, border.y, rect.height - border.w, rect.height - margin.w};
    // Swaps the heights of the bottom and top border in the texture, because existing bars rely on it.
    const Lines v{outer.y, outer.y + perHeight * border.w, outer.w - perHeight * border.y, outer.w};

    // Leaves out the columns that the bar doesn't reach. With a width of 100 and borders of 10, an
    // amount of 0.05 needs one column and 0.5 needs two, the second from 10 to 50. At 0.95 the
    // third runs from 90 to 95; for shorter bars its texture range would run backward.
    int columns = 3;
    if (shape.fillAmount <= Divide(border.x, rect.width))
        columns = 1;
    else if (shape.fillAmount <= Divide(rightCap, rect.width))
        columns = 2;
    mesh.Clear();
    const glm::vec2 origin = rect.GetPosition();
    for (int column = 0; column < columns; ++column)
        for (int row = 0; row < 3; ++row)
            AddQuad(mesh, origin + glm::vec2(x[column], y[row]),
                    origin + glm::vec2(x[column + 1], y[row + 1]), shape.color, {u[column], v[row]},
                    {u[column + 1], v[row + 1]});
}

void BuildSprite(Mesh& mesh, const Sprite& sprite, Color8 color, bool isFlipped) {
    // In pixels, from the pivot to the lower left corner of the untrimmed sprite, so the pivot
    // becomes the origin of the mesh. A width of 100 with a pivot of 0.5, a left margin of 10 and
    // 100 pixels per unit starts at -0.4.
    const glm::vec2 origin = -sprite.pivot * sprite.rect.GetSize();
    glm::vec2 low = (origin + glm::vec2(sprite.margin.x, sprite.margin.y)) / sprite.pixelsPerUnit;
    glm::vec2 high = low + sprite.textureRect.GetSize() / sprite.pixelsPerUnit;
    // Negating the positions but not the texture coordinates mirrors the picture around the pivot.
    if (isFlipped) {
        low.x = -low.x;
        high.x = -high.x;
    }
    const glm::vec4 uv = sprite.GetOuterUv();
    mesh.Clear();
    AddQuad(mesh, low, high, color, {uv.x, uv.y}, {uv.z, uv.w});
}

// Takes a point relative to the lower left corner of the rect and returns it in pixels of the
// untrimmed sprite. Each axis is mapped separately, so a point can be in a border on one axis and
// in the middle on the other.
glm::vec2 MapToSprite(const ImageShape& shape, ImageLayout layout, const glm::vec2& point) {
    if (!shape.sprite) return point;
    const glm::vec2 size = shape.rect.GetSize();
    const glm::vec2 pixels = shape.sprite->rect.GetSize();
    if (layout == ImageLayout::Whole)
        return {Divide(point.x * pixels.x, size.x), Divide(point.y * pixels.y, size.y)};

    const glm::vec4& border = shape.sprite->border;
    const glm::vec4 adjusted = GetAdjustedBorders(border / shape.pixelsPerUnit, shape.rect);
    glm::vec2 mapped = point;
    for (int axis = 0; axis < 2; ++axis) {
        const float low = adjusted[axis];
        const float high = adjusted[axis + 2];
        const float middle = pixels[axis] - border[axis] - border[axis + 2];
        if (point[axis] <= low) continue;
        if (size[axis] - point[axis] <= high) {
            // Keeps the distance from the high edge: at 195 of 200, a sprite of 50 pixels is read
            // at 45.
            mapped[axis] -= size[axis] - pixels[axis];
        } else if (layout == ImageLayout::Sliced) {
            const float t = Divide(point[axis] - low, size[axis] - high - low);
            mapped[axis] = border[axis] + std::clamp(t, 0.0f, 1.0f) * middle;
        } else {
            const float distance = point[axis] - low;
            // Removes whole tiles. With a border of 10 and a middle of 30, a point at 85 is 75
            // into the middle, which wraps to 15 and maps to 25. Without a middle, the clamp leads
            // to the end of the low border; its upper limit must not be negative, as std::clamp()
            // needs ordered limits.
            const float wrapped = distance - std::floor(Divide(distance, middle)) * middle;
            mapped[axis] = border[axis] + std::clamp(wrapped, 0.0f, std::max(0.0f, middle));
        }
    }
    return mapped;
}

float ReadOpacity(const ImageShape& shape, ImageLayout layout, const glm::vec2& point) {
    // Without a picture the image counts as opaque everywhere.
    if (!shape.sprite || !shape.sprite->texture) return 1;
    const Sprite& sprite = *shape.sprite;
    const Rect& part = sprite.textureRect;
    const glm::vec2 local = MapToSprite(shape, layout, point) - glm::vec2(sprite.margin.x, sprite.margin.y);
    // The margin isn't stored in the texture, so a point there reads the nearest edge of the
    // sprite's part, not a neighboring sprite.
    const glm::vec2 pixel = part.GetPosition() + glm::clamp(local, glm::vec2(0), part.GetSize());
    return sprite.texture->ReadOpacity(pixel.x / static_cast<float>(sprite.texture->GetWidth()),
                                       pixel.y / static_cast<float>(sprite.texture->GetHeight()));
}

}  // namespace engine
