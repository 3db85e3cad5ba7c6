#pragma once

#include "engine/graphics/Sprite.h"
#include "engine/scene/WorldRenderer.h"

namespace engine {

// Draws a sprite in the world, with its pivot at the object's position.
class SpriteRenderer : public WorldRenderer, public ISpriteHolder {
public:
    Sprite* GetSprite() const override { return sprite.Get(); }
    void SetSprite(Sprite* value) override;
    const Color& GetColor() const { return color; }
    void SetColor(const Color& value);
    // Whether left and right are swapped.
    bool IsFlipped() const { return isFlipped; }
    void SetFlipped(bool value);

    Texture* GetTexture() const override { return sprite ? sprite->texture.Get() : nullptr; }
    void AddTo(const WorldDrawing& drawing) override;
    void AddShadow(const WorldDrawing& drawing, const glm::mat4& ontoGround) override;
    std::optional<Reach> GetReach() const override;

protected:
    Material& GetKindMaterial() const override;

private:
    void OnFieldsLoaded() override { isMeshOld = true; }

    Ref<Sprite> sprite;
    Color color = white;
    bool isFlipped = false;
    Mesh mesh;
    bool isMeshOld = true;
    // The shadow's own material, which lets it fade while the sprite burns away (_Level). Null until then.
    std::unique_ptr<Material> ownShadow;

    ENGINE_CLASS(SpriteRenderer, (WorldRenderer, ISpriteHolder), (sprite, color, isFlipped))
};

}  // namespace engine
