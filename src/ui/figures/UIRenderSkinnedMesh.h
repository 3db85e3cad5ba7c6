#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/scene/SpriteRenderer.h"

namespace ui {

// Shows the current sprite of an animated figure, at one unit per pixel. The figure itself is on a layer that
// no camera draws.
class UIRenderSkinnedMesh : public engine::MaskableGraphic {
public:
    engine::Texture* GetMainTexture() const override;
    void OnLateUpdate() override;

protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    engine::Ref<engine::SpriteRenderer> skinnedMesh;
    // The state of skinnedMesh that is being shown.
    engine::Ref<engine::Sprite> pose;
    engine::Color shownColor{0};
    bool isFlipped = false;

    ENGINE_CLASS(UIRenderSkinnedMesh, (engine::MaskableGraphic), (skinnedMesh))
};

}  // namespace ui
