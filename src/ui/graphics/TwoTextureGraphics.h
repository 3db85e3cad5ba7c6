#pragma once

#include "engine/canvas/Graphic.h"

// Backgrounds with two textures. Both are set in the material, so other textures need another material.
namespace ui {

class TwoTextureGraphic : public engine::Graphic {
public:
    void SetTexture(engine::Texture* value) { Set(texture, value); }
    void SetTexture2(engine::Texture* value) { Set(texture2, value); }

    // Returns the first texture, or else that of the material.
    engine::Texture* GetMainTexture() const override;

protected:
    void UpdateMaterial() override;

private:
    void Set(engine::Ref<engine::Texture>& place, engine::Texture* value);

    engine::Ref<engine::Texture> texture, texture2;

    ENGINE_CLASS(TwoTextureGraphic, (engine::Graphic), (texture, texture2))
};

// The first texture is tiled, and the second one is shown once in the middle. The edges have another color.
class Background2Tex : public TwoTextureGraphic {
protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    float horizontalRepeat = 5;  // number of tiles across the width
    float delta = 10;            // width of the colored edge; a small panel reduces it for good
    engine::Color insideColor = engine::white;
    engine::Color outsideColor{0, 0, 0, 1};

    ENGINE_CLASS(Background2Tex, (TwoTextureGraphic), (horizontalRepeat, delta, insideColor, outsideColor))
};

// The second texture is tiled. The first one, a corner of a shadow, is shown along the edges.
class RawImageTiledWithShadow : public TwoTextureGraphic {
protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    float horizontalRepeat = 5;
    float delta = 10;  // width of the shadow; a small panel reduces it for good

    ENGINE_CLASS(RawImageTiledWithShadow, (TwoTextureGraphic), (horizontalRepeat, delta))
};

}  // namespace ui
