#pragma once

#include "engine/canvas/Graphic.h"

namespace ui {

// Darkens everything around a hole, in which nothing is drawn at all. The texture is a corner of the soft
// edge, with its lower right corner at the hole.
class BackWithHole2 : public engine::Graphic {
public:
    void SetTexture(engine::Texture* value);
    void HoleSizeFromTexture();

    // The position is in pixels on the screen.
    void SetHolePosition(const glm::vec2& screenPosition);
    // The size is measured from the middle of the hole to its sides, in units.
    void SetHolePositionAndSize(const glm::vec2& screenPosition, const glm::vec2& size);

    engine::Texture* GetMainTexture() const override;
    void OnCreated() override { HoleSizeFromTexture(); }

protected:
    // The mesh isn't clipped, neither to its rectangle nor by masks.
    void FillMesh(engine::Mesh& mesh) override;

private:
    engine::Ref<engine::Texture> texture;
    float gradientRadius = 200;
    glm::vec2 holePosition{0}, holeSize{0};

    ENGINE_CLASS(BackWithHole2, (engine::Graphic), (texture, gradientRadius, holePosition, holeSize))
};

}  // namespace ui
