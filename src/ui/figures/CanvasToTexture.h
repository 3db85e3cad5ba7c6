#pragma once

#include <memory>

#include "engine/canvas/RawImage.h"
#include "engine/scene/Camera.h"

namespace ui {

// Shows a part of the interface as one picture, which fades and scales as a whole. It is taken one frame
// after the component is switched on, and once; switched off, the part itself is seen again.
class CanvasToTexture : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void RenderTarget();
    // The part alone, in the middle of the camera's picture.
    void Capture(engine::Canvas& stage, engine::Camera& camera);
    // Of all that is drawn below, in place of the colors' own.
    void SetAlpha(float alpha) const;

    engine::Ref<engine::RectTransform> mainTransform;
    engine::Ref<engine::RawImage> rawImage;
    std::unique_ptr<engine::RenderTexture> texture;

    ENGINE_CLASS(CanvasToTexture, (engine::Component), (mainTransform))
};

}  // namespace ui
