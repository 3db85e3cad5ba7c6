#pragma once

#include <memory>

#include "engine/canvas/RawImage.h"
#include "engine/scene/Camera.h"

namespace ui {

// Replaces a part of the interface with a picture of it, which fades and scales as a whole. The picture is
// taken only once, one frame after the component is enabled. Disabling it shows the part itself again.
class CanvasToTexture : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void RenderTarget();
    // Renders only mainTransform, in the middle of the camera's picture.
    void Capture(engine::Canvas& stage, engine::Camera& camera);
    // Sets the opacity of all graphics below mainTransform. Their colors don't change.
    void SetAlpha(float alpha) const;

    engine::Ref<engine::RectTransform> mainTransform;
    engine::Ref<engine::RawImage> rawImage;
    std::unique_ptr<engine::RenderTexture> texture;

    ENGINE_CLASS(CanvasToTexture, (engine::Component), (mainTransform))
};

}  // namespace ui
