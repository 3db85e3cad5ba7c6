/*
 * Draws a sprite as nine parts, and splits the part with the arrow into three, so that the arrow
 * keeps its size wherever it is. FillMesh() takes the grid from the sprite's borders, finds the
 * cell on the arrow's side and places the arrow with GetArrowShift(). The setters store values and
 * mark what has to be rebuilt.
 */
#include "ui/graphics/BubbleFrame.h"

#include <algorithm>
#include <array>

#include "engine/graphics/ImageMesh.h"
#include "engine/types/DefineType.h"
#include "ui/graphics/SetPropertyUtility.h"

namespace ui {

ENGINE_TYPE(BubbleFrame);
ENGINE_TYPE(BubbleImage);
ENGINE_TYPE(TooltipImage);

namespace {

// The position of grid lines in the rectangle and in the texture.
struct Line {
    glm::vec2 place;
    glm::vec2 uv;
};

struct Grid {
    // Borders and margins are divided by pixelsPerUnit: at 2, a border of 30 pixels is 15 units.
    Grid(const engine::Rect& rect, const engine::Sprite& sprite, float pixelsPerUnit) {
        const glm::vec4 border = engine::GetAdjustedBorders(sprite.border / pixelsPerUnit, rect);
        const glm::vec4 margin = sprite.margin / pixelsPerUnit;
        const glm::vec4 outer = sprite.GetOuterUv(), inner = sprite.GetInnerUv();
        const glm::vec2 low = rect.GetPosition(), high = low + rect.GetSize();
        // The outer lines lie inside the rectangle by the sprite's margin, the inner ones by its
        // border.
        lines = {{{low + glm::vec2(margin.x, margin.y), {outer.x, outer.y}},
                  {low + glm::vec2(border.x, border.y), {inner.x, inner.y}},
                  {high - glm::vec2(border.z, border.w), {inner.z, inner.w}},
                  {high - glm::vec2(margin.z, margin.w), {outer.z, outer.w}}}};
    }

    std::array<Line, 4> lines;
};

class FrameBuilder {
public:
    FrameBuilder(engine::Mesh& mesh, engine::Color8 color) : mesh(mesh), color(color) {}

    void Add(const Line& low, const Line& high) {
        engine::AddQuad(mesh, low.place, high.place, color, low.uv, high.uv);
    }
    // Adds the side with the arrow, and stretches the ends of its picture to fill the space beside the arrow.
    void AddWithArrow(Line low, Line high, int axis, float arrow, float halfSize) {
        // For a part from 20 to 80 with the arrow at 50 and a half size of 10, the quads are 20 to
        // 40, 40 to 60 and 60 to 80. The middle one shows the whole picture, while the others have
        // the same coordinate at both ends of the axis. A half size of 0 leaves nothing of the
        // middle one, which hides the arrow.
        Line before = high, begin = low, end = high, after = low;
        before.place[axis] = begin.place[axis] = arrow - halfSize;
        before.uv[axis] = low.uv[axis];
        end.place[axis] = after.place[axis] = arrow + halfSize;
        after.uv[axis] = high.uv[axis];
        Add(low, before);
        Add(begin, end);
        Add(after, high);
    }

private:
    engine::Mesh& mesh;
    engine::Color8 color;
};

// The column and row of the grid cell with the arrow, for each Direction.
constexpr std::array<glm::ivec2, 4> arrowCells{{{1, 2}, {1, 0}, {2, 1}, {0, 1}}};

}  // namespace

void BubbleFrame::SetPositionType(ArrowPositionType value) {
    if (SetPropertyUtility::SetStruct(positionType, value)) MarkVertices();
}

void BubbleFrame::SetArrowAbsolutePosition(float value) {
    // The value is a fraction, so the unit must change with it.
    SetPositionType(ArrowPositionType::Absolute);
    if (SetPropertyUtility::SetStruct(arrowCorrection, std::clamp(value, 0.0f, 1.0f))) MarkVertices();
}

engine::Texture* BubbleFrame::GetMainTexture() const {
    return mainSprite && mainSprite->texture ? mainSprite->texture.Get() : MaskableGraphic::GetMainTexture();
}

float BubbleFrame::GetArrowShift(float side) const {
    // On a side of 200, a fraction of 0.1 is 20, which gives 20 for Min, 120 for Middle and 180
    // for Max.
    const float way = positionType == ArrowPositionType::Absolute ? arrowCorrection * side : arrowCorrection;
    switch (arrowAlignment) {
        case ArrowPositionAlignment::Min:
            return way;
        case ArrowPositionAlignment::Middle:
            return side / 2 + way;
        case ArrowPositionAlignment::Max:
            return side - way;
    }
    return way;
}

void BubbleFrame::FillMesh(engine::Mesh& mesh) {
    mesh.Clear();
    if (!mainSprite) return;
    const engine::Canvas* canvas = GetCanvas();
    const float reference = canvas ? canvas->referencePixelsPerUnit : 100;
    const auto [lines] = Grid(GetPixelAdjustedRect(), *mainSprite, mainSprite->pixelsPerUnit / reference);
    const glm::ivec2 arrowCell = arrowCells[static_cast<size_t>(arrowPosition)];
    // An arrow in the middle column is at the top or bottom, so it moves along x.
    const int axis = arrowCell.x == 1 ? 0 : 1;
    // Measured from the outer grid line, so the sprite's margin doesn't count as part of the side.
    const float start = lines[0].place[axis];
    const float arrow = start + GetArrowShift(lines[3].place[axis] - start);
    FrameBuilder builder(mesh, engine::ToColor8(GetColor()));
    for (int column = 0; column < 3; ++column) {
        for (int row = 0; row < 3; ++row) {
            const auto corner = [&lines](int x, int y) {
                return Line{{lines[x].place.x, lines[y].place.y}, {lines[x].uv.x, lines[y].uv.y}};
            };
            const Line low = corner(column, row), high = corner(column + 1, row + 1);
            if (arrowCell == glm::ivec2(column, row))
                builder.AddWithArrow(low, high, axis, arrow, GetHalfArrowSize());
            else
                builder.Add(low, high);
        }
    }
}

void BubbleImage::SetArrowPosition(Direction value) {
    arrowPosition = value;
    // In the order of Direction, which differs from that of the members. A direction without a
    // sprite keeps the current one.
    const engine::Ref<engine::Sprite>* const sprites[] = {&upSprite, &downSprite, &rightSprite, &leftSprite};
    if (const auto& sprite = *sprites[static_cast<size_t>(value)]) mainSprite = sprite;
    if (offsetsContainer && mainSprite) {
        const glm::vec4& border = mainSprite->border;
        offsetsContainer->SetAnchorMin({0, 0});
        offsetsContainer->SetAnchorMax({1, 1});
        offsetsContainer->SetOffsetMin({border.x, border.y});
        // Negative, because the content ends to the left of and below the upper right anchor.
        offsetsContainer->SetOffsetMax({-border.z, -border.w});
    }
    // The new sprite can have another texture, so new vertices alone aren't enough.
    MarkAll();
}

void TooltipImage::SetVisibleArrow(bool value) {
    // Needs no new material, because a hidden arrow is just a half size of 0.
    if (SetPropertyUtility::SetStruct(isVisibleArrow, value)) MarkVertices();
}

}  // namespace ui
