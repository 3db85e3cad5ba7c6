#pragma once

#include "engine/canvas/Graphic.h"

// Grounds of two textures at once. These are written into the material, so that panels with other ones need a
// material of their own.
namespace ui {

class TwoTextureGraphic : public engine::Graphic {
public:
    void SetTexture(engine::Texture* value) { Set(texture, value); }
    void SetTexture2(engine::Texture* value) { Set(texture2, value); }

    // The own one, else that of the material.
    engine::Texture* GetMainTexture() const override;

protected:
    void UpdateMaterial() override;

private:
    void Set(engine::Ref<engine::Texture>& place, engine::Texture* value);

    engine::Ref<engine::Texture> texture, texture2;

    ENGINE_CLASS(TwoTextureGraphic, (engine::Graphic), (texture, texture2))
};

// The first texture in tiles, the second one once in the middle, and another color along the edges.
class Background2Tex : public TwoTextureGraphic {
protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    float horizontalRepeat = 5;  // of the tiles
    float delta = 10;            // units of the colored edge; stays narrow once the panel was small
    engine::Color insideColor = engine::white;
    engine::Color outsideColor{0, 0, 0, 1};

    ENGINE_CLASS(Background2Tex, (TwoTextureGraphic), (horizontalRepeat, delta, insideColor, outsideColor))
};

// The second texture in tiles, and the first one, a corner of a shadow, along the edges.
class RawImageTiledWithShadow : public TwoTextureGraphic {
protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    float horizontalRepeat = 5;
    float delta = 10;  // units of the shadow; stays narrow once the panel was small

    ENGINE_CLASS(RawImageTiledWithShadow, (TwoTextureGraphic), (horizontalRepeat, delta))
};

}  // namespace ui
