/*
 * Draws complete frames from a sprite that holds only a quarter or a half of them, and switches an
 * image between sprites from a list. FillMesh checks the type and the borders, then FillFrame
 * turns sprite and rectangle into grid lines, and AddGrid makes the quads. Mirroring needs no
 * extra texture: beyond the center, the texture coordinates run back to where they started.
 * ImageFromHalf replaces only FillFrame, so it shares the checks and the columns.
 */
#include "ui/graphics/MirroredImages.h"

#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "engine/types/DefineType.h"
#include "ui/graphics/GridMesh.h"

namespace ui {

ENGINE_TYPE(ImageFromCorner);
ENGINE_TYPE(ImageFromHalf);
ENGINE_TYPE(ImageFromArray);

namespace {

// Returns the borders of the whole frame as left, bottom, right and top, in units.
glm::vec4 FitBorders(const engine::ImageShape& shape, float bottom) {
    // The left border also serves as the right one, because the right half is a mirror image. Only
    // the bottom differs between the callers. Dividing by pixelsPerUnit must come first, as the
    // rectangle is in units.
    const glm::vec4& border = shape.sprite->border;
    return engine::GetAdjustedBorders(glm::vec4(border.x, bottom, border.x, border.w) / shape.pixelsPerUnit,
                                      shape.rect);
}

// Returns the vertical grid lines. The right half mirrors the left one.
std::array<GridLine, 5> GetColumns(const engine::ImageShape& shape, const glm::vec4& border) {
    // The texture coordinate goes from the outer edge over inner.x to inner.z at the center, then
    // back the same way. The center therefore needs a line of its own, although no border lies
    // there.
    const engine::Rect& rect = shape.rect;
    const glm::vec4 margin = shape.sprite->margin / shape.pixelsPerUnit;
    const float outer = shape.sprite->GetOuterUv().x;
    const glm::vec4 inner = shape.sprite->GetInnerUv();
    return {{{rect.x + margin.x, outer},
             {rect.x + border.x, inner.x},
             {rect.GetCenter().x, inner.z},
             {rect.GetRight() - border.z, inner.x},
             {rect.GetRight() - margin.z, outer}}};
}

}  // namespace

void ImageFromCorner::FillMesh(engine::Mesh& mesh) {
    const engine::Sprite* sprite = GetShownSprite();
    const bool isSliced = GetImageType() == engine::ImageType::Sliced;
    // The sprite is tested before its borders are read, so a sliced image without a sprite also
    // ends in the fallback below.
    if (isSliced && sprite && sprite->HasBorder()) {
        // FillFrame only appends quads, so the old mesh has to go first.
        mesh.Clear();
        return FillFrame(mesh, GetShape());
    }
    engine::LogWarning(isSliced ? "Please set sprite with borders" : "Please set type of image to sliced");
    Image::FillMesh(mesh);
}

void ImageFromCorner::FillFrame(engine::Mesh& mesh, const engine::ImageShape& shape) const {
    const engine::Rect& rect = shape.rect;
    // The sprite has no lower border of its own to offer, so its upper one is used for the bottom
    // too.
    const glm::vec4 border = FitBorders(shape, shape.sprite->border.w);
    const glm::vec4 margin = shape.sprite->margin / shape.pixelsPerUnit;
    const float outer = shape.sprite->GetOuterUv().w;
    const glm::vec4 inner = shape.sprite->GetInnerUv();
    const std::array<GridLine, 5> rows{{{rect.y + margin.y, outer},
                                        {rect.y + border.y, inner.w},
                                        {rect.GetCenter().y, inner.y},
                                        {rect.GetTop() - border.w, inner.w},
                                        {rect.GetTop() - margin.w, outer}}};
    // Five lines each way make 16 cells. Without fillsCenter the four around the center are left
    // out.
    AddGrid(mesh, GetColumns(shape, border), rows, shape.color, shape.fillsCenter);
}

void ImageFromHalf::FillFrame(engine::Mesh& mesh, const engine::ImageShape& shape) const {
    const engine::Rect& rect = shape.rect;
    // The sprite reaches from bottom to top, so here the lower border is its own and the rows are
    // not mirrored. Four rows of lines give 12 cells, two of them in the middle.
    const glm::vec4 border = FitBorders(shape, shape.sprite->border.y);
    const glm::vec4 margin = shape.sprite->margin / shape.pixelsPerUnit;
    const glm::vec4 outer = shape.sprite->GetOuterUv(), inner = shape.sprite->GetInnerUv();
    const std::array<GridLine, 4> rows{{{rect.y + margin.y, outer.y},
                                        {rect.y + border.y, inner.y},
                                        {rect.GetTop() - border.w, inner.w},
                                        {rect.GetTop() - margin.w, outer.w}}};
    AddGrid(mesh, GetColumns(shape, border), rows, shape.color, shape.fillsCenter);
}

engine::Sprite* ImageFromArray::GetSprite(int spriteIndex) const {
    // This must precede the clamp, whose upper limit would be -1 for an empty list.
    if (sprites.empty()) return nullptr;
    // With three sprites, index 7 gives the last one and -1 the first.
    return sprites[std::clamp(spriteIndex, 0, static_cast<int>(sprites.size()) - 1)].Get();
}

void ImageFromArray::SetSprite(int spriteIndex) {
    if (image) image->SetSprite(GetSprite(spriteIndex));
}

}  // namespace ui
