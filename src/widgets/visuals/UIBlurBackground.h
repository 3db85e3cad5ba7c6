#pragma once

#include <memory>

#include "engine/canvas/RawImage.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/scene/Camera.h"

namespace widgets {

// A blurred picture of what the main camera saw when this was enabled.
class UIBlurBackground : public engine::RectComponent {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    using Target = std::unique_ptr<engine::RenderTexture>;

    Target Blur(Target sharp) const;

    int iterations = 3;
    float blurSpread = 0.6f;  // pixels by which each iteration widens the blur
    Target picture;

    ENGINE_CLASS(UIBlurBackground, (engine::RectComponent), (iterations, blurSpread))
};

}  // namespace widgets
