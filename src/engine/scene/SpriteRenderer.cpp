#include "engine/scene/SpriteRenderer.h"

#include "engine/graphics/ImageMesh.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(SpriteRenderer);

namespace {

Material& GetSpriteMaterial() {
    static auto* material = new Material(Shader::GetBuiltIn("Sprite"));
    return *material;
}

}  // namespace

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

void SpriteRenderer::AddTo(DrawList& list) {
    if (!sprite) return;
    if (std::exchange(isMeshOld, false)) BuildSprite(mesh, *sprite, ToColor8(color), isFlipped);
    list.Add({.mesh = &mesh,
              .material = material ? material.Get() : &GetSpriteMaterial(),
              .texture = sprite->texture,
              .matrix = GetTransform().GetMatrix()});
}

}  // namespace engine
