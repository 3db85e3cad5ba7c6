/*
 * Follows the sprite, color and flip of a sprite renderer, and asks for a new mesh only when one
 * of them has changed.
 */
#include "ui/figures/UIRenderSkinnedMesh.h"

#include "engine/graphics/ImageMesh.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIRenderSkinnedMesh);

engine::Texture* UIRenderSkinnedMesh::GetMainTexture() const {
    return pose && pose->texture ? pose->texture.Get() : MaskableGraphic::GetMainTexture();
}

void UIRenderSkinnedMesh::OnLateUpdate() {
    if (!skinnedMesh) return;
    engine::Sprite* sprite = skinnedMesh->GetSprite();
    if (pose == sprite && shownColor == skinnedMesh->GetColor() && isFlipped == skinnedMesh->IsFlipped())
        return;
    // Must be read before pose changes, because GetMainTexture() depends on it. Sprites that share
    // a texture need only new vertices.
    const engine::Texture* before = GetMainTexture();
    pose = sprite;
    shownColor = skinnedMesh->GetColor();
    isFlipped = skinnedMesh->IsFlipped();
    MarkVertices();
    if (GetMainTexture() != before) MarkMaterial();
}

void UIRenderSkinnedMesh::FillMesh(engine::Mesh& mesh) {
    mesh.Clear();
    if (!pose) return;
    engine::BuildSprite(mesh, *pose, engine::ToColor8(shownColor * GetColor()), isFlipped);
    // Undoes the sprite's scale: 50 pixels at 100 pixels per unit are 0.5 wide, and become 50
    // units.
    for (engine::Vertex& vertex : mesh.EditVertices()) vertex.position *= pose->pixelsPerUnit;
}

}  // namespace ui
