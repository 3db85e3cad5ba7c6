/*
 * Draws a sprite, and its shadow, from one mesh built out of the sprite, its color and the flip.
 * The setters only mark the mesh as old; whichever of AddTo() and AddShadow() runs next rebuilds
 * it for both. Moving the object needs no rebuild, because the matrix is passed along separately.
 */
#include "engine/scene/SpriteRenderer.h"

#include "engine/core/Names.h"
#include "engine/graphics/ImageMesh.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(SpriteRenderer);

Material& SpriteRenderer::GetKindMaterial() const {
    // Created on the first call, then shared by all sprite renderers and kept for the rest of the
    // run.
    static auto* material = new Material(Shader::GetBuiltIn("Sprite"));
    return *material;
}

void SpriteRenderer::SetSprite(Sprite* value) {
    if (sprite == value) return;
    sprite = value;
    isMeshOld = true;
}
void SpriteRenderer::SetColor(const Color& value) {
    if (std::exchange(color, value) != value) isMeshOld = true;
}
void SpriteRenderer::SetFlipped(bool value) {
    if (std::exchange(isFlipped, value) != value) isMeshOld = true;
}

void SpriteRenderer::AddTo(const WorldDrawing& drawing) {
    if (!sprite) return;
    if (std::exchange(isMeshOld, false)) BuildSprite(mesh, *sprite, ToColor8(color), isFlipped);
    AddMesh(drawing, mesh, sprite->texture.Get(), GetTransform().GetMatrix());
}

void SpriteRenderer::AddShadow(const WorldDrawing& drawing, const glm::mat4& ontoGround) {
    static auto* shared = new Material(Shader::GetBuiltIn("SpriteShadow"));
    static const int levelKey = GetNameId("_Level");
    if (!sprite) return;
    Material* material = shared;
    if (const float level = GetUsedMaterial(0)->GetFloat(levelKey); level > 0) {
        // A level set on the shared material would show in the shadows of other sprites too, hence
        // the copy.
        if (!ownShadow) ownShadow = std::make_unique<Material>(*shared);
        ownShadow->SetFloat(levelKey, level);
        material = ownShadow.get();
    }
    if (std::exchange(isMeshOld, false)) BuildSprite(mesh, *sprite, ToColor8(color), isFlipped);
    drawing.Add({.mesh = &mesh,
                 .material = material,
                 .texture = sprite->texture,
                 .matrix = ontoGround * GetTransform().GetMatrix()});
}

std::optional<WorldRenderer::Reach> SpriteRenderer::GetReach() const {
    if (!sprite) return Reach{{}, -1};
    const glm::vec3 scale = glm::abs(GetTransform().GetScale());
    // The largest distance from the pivot, which may lie outside the picture.
    const glm::vec2 size = sprite->rect.GetSize() / std::max(sprite->pixelsPerUnit, 1e-3f);
    // The pivot is a fraction of the size: with pivot (0.5, 0) and size (2, 4), the farthest
    // corner is (1, 4) away, about 4.12.
    const glm::vec2 farthest = glm::max(glm::abs(sprite->pivot), glm::abs(1.0f - sprite->pivot)) * size;
    return Reach{GetTransform().GetPosition(), glm::length(farthest) * std::max(scale.x, scale.y)};
}

}  // namespace engine
