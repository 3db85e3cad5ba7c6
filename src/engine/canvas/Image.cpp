/*
 * Shows a sprite through one of four mesh builders, chosen by the image type, or the plain quad of
 * the base class if there is no sprite. GetShownSprite() is the common source for the texture, the
 * mesh, the preferred size and the hit test, so an override sprite affects them all. GetShape()
 * serves both the mesh and the hit test, which keeps their input the same.
 */
#include "engine/canvas/Image.h"

#include <algorithm>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Image);

void Image::SetSprite(Sprite* value) { Show(sprite, value); }
void Image::SetOverrideSprite(Sprite* value) { Show(overrideSprite, value); }

void Image::Show(Ref<Sprite>& place, Sprite* value) {
    if (place == value) return;
    // Size and texture are read before the assignment, because both come from the shown sprite. If
    // an override hides the sprite that is replaced, neither changes.
    const glm::vec2 size(GetPreferredSize(0), GetPreferredSize(1));
    const Texture* texture = GetMainTexture();
    place = value;
    MarkVertices();
    // Marks only what changes: the frames of an animation mostly have the same texture and size.
    if (GetMainTexture() != texture) MarkMaterial();
    if (glm::vec2(GetPreferredSize(0), GetPreferredSize(1)) != size) MarkLayout();
}
void Image::SetType(ImageType value) {
    if (std::exchange(type, value) == value) return;
    MarkVertices();
    // Sliced and tiled images have a smaller preferred size, so the layout depends on the type.
    MarkLayout();
}
void Image::SetFillAmount(float value) {
    // Clamped before the comparison, so that going from 1 to 1.5 rebuilds nothing.
    value = std::clamp(value, 0.0f, 1.0f);
    if (std::exchange(fillAmount, value) != value) MarkVertices();
}

float Image::GetPixelsPerUnit() const {
    const Sprite* shown = GetShownSprite();
    const Canvas* canvas = GetCanvas();
    const float reference = canvas ? canvas->referencePixelsPerUnit : 100;
    // A sprite with 200 pixels per unit on a canvas with a reference of 100 gives 2, so 64 pixels
    // take up 32 units.
    return (shown ? shown->pixelsPerUnit : 100) / reference;
}

void Image::SetNativeSize() {
    const Sprite* shown = GetShownSprite();
    if (!shown) return;
    const glm::vec2 size = shown->rect.GetSize() / GetPixelsPerUnit();
    // With both anchors at one point, the parent's size adds nothing, and the size delta is the
    // size itself.
    GetRect().SetAnchorMax(GetRect().GetAnchorMin());
    GetRect().SetSizeDelta(size);
}

Texture* Image::GetMainTexture() const {
    const Sprite* shown = GetShownSprite();
    return shown && shown->texture ? shown->texture.Get() : MaskableGraphic::GetMainTexture();
}

ImageShape Image::GetShape() const {
    return {.sprite = GetShownSprite(),
            .rect = GetPixelAdjustedRect(),
            .pivot = GetRect().GetPivot(),
            .color = ToColor8(GetColor()),
            .pixelsPerUnit = GetPixelsPerUnit() * pixelsPerUnitMultiplier,
            .preservesAspect = preserveAspect,
            .fillsCenter = fillCenter,
            .fillMethod = fillMethod,
            .fillOrigin = fillOrigin,
            .fillAmount = fillAmount,
            .isClockwise = fillClockwise};
}

void Image::FillMesh(Mesh& mesh) {
    // Indexed by ImageType, so the order must match that enum.
    constexpr void (*build[])(Mesh&, const ImageShape&) = {BuildSimpleImage, BuildSlicedImage,
                                                           BuildTiledImage, BuildFilledImage};
    if (GetShownSprite())
        build[static_cast<size_t>(type)](mesh, GetShape());
    else
        MaskableGraphic::FillMesh(mesh);
}

bool Image::IsHit(const glm::vec2& localPoint) const {
    if (leastHitAlpha <= 0 || !GetShownSprite()) return true;
    const ImageLayout layout = type == ImageType::Sliced  ? ImageLayout::Sliced
                               : type == ImageType::Tiled ? ImageLayout::Tiled
                                                          : ImageLayout::Whole;
    // Turns the point from pivot-relative to corner-relative: in a rectangle 100 wide with its
    // pivot in the middle, an x of -20 becomes 30.
    return ReadOpacity(GetShape(), layout, localPoint - GetRect().GetRect().GetPosition()) >= leastHitAlpha;
}

float Image::GetPreferredSize(int axis) const {
    const Sprite* shown = GetShownSprite();
    if (!shown) return 0;
    const bool stretches = type == ImageType::Sliced || type == ImageType::Tiled;
    return (stretches ? shown->GetMinSize() : shown->rect.GetSize())[axis] / GetPixelsPerUnit();
}

}  // namespace engine
