#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/particles/LineRenderer.h"

namespace ui {

// Shows a trail in its place among the graphics of a canvas with a camera. The trail itself lies on a layer
// that no camera sees.
class UITrail : public engine::MaskableGraphic {
public:
    // The material has its own, if any.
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
