#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/particles/LineRenderer.h"

namespace ui {

// Draws a trail in order with the other graphics of a canvas, which needs a camera. The trail itself is on a
// layer that no camera draws.
class UITrail : public engine::MaskableGraphic {
public:
    // Null, because the texture is that of the material.
    engine::Texture* GetMainTexture() const override { return nullptr; }

    void OnLateUpdate() override;
    void OnDisabled() override;

protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    engine::Ref<engine::TrailRenderer> trailRenderer;

    ENGINE_CLASS(UITrail, (engine::MaskableGraphic), (trailRenderer))
};

}  // namespace ui
