/*
 * Draws a texture, or white without one, as a single quad with texture coordinates from uvRect.
 */
#include "engine/canvas/RawImage.h"

#include "engine/graphics/ImageMesh.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(RawImage);

void RawImage::SetTexture(Texture* value) {
    if (texture == value) return;
    texture = value;
    MarkMaterial();
}

void RawImage::SetUvRect(const Rect& value) {
    if (std::exchange(uvRect, value) != value) MarkVertices();
}

void RawImage::SetNativeSize() {
    if (!texture) return;
    GetRect().SetAnchorMax(GetRect().GetAnchorMin());
    // A texture of 512 by 256 with a uvRect of size 0.5 by 1 gives 256 by 256. This works as a
    // size because the anchors were joined before.
    GetRect().SetSizeDelta(uvRect.GetSize() * glm::vec2(texture->GetWidth(), texture->GetHeight()));
}

Texture* RawImage::GetMainTexture() const {
    return texture ? texture.Get() : MaskableGraphic::GetMainTexture();
}

void RawImage::FillMesh(Mesh& mesh) {
    mesh.Clear();
    const Rect rect = GetPixelAdjustedRect();
    AddQuad(mesh, rect.GetPosition(), {rect.GetRight(), rect.GetTop()}, ToColor8(GetColor()),
            uvRect.GetPosition(), {uvRect.GetRight(), uvRect.GetTop()});
}

}  // namespace engine
