#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/scene/SpriteRenderer.h"

namespace ui {

// Shows the present picture of a figure that moves elsewhere, a unit for each of its pixels. The figure
// itself lies on a layer that no camera sees.
class UIRenderSkinnedMesh : public engine::MaskableGraphic {
public:
    engine::Texture* GetMainTexture() const override;
    void OnLateUpdate() override;

protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    engine::Ref<engine::SpriteRenderer> skinnedMesh;
    // What is drawn.
    engine::Ref<engine::Sprite> pose;
    engine::Color shownColor{0};
    bool isFlipped = false;

    ENGINE_CLASS(UIRenderSkinnedMesh, (engine::MaskableGraphic), (skinnedMesh))
};

}  // namespace ui
