#pragma once

#include "engine/graphics/CameraView.h"
#include "engine/graphics/Color.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

namespace engine {

class CommandList;

enum class ClearMode { Color, DepthOnly, Nothing };
BOOST_DESCRIBE_ENUM(ClearMode, Color, DepthOnly, Nothing)

// Looks along its object's forward. Cameras draw by rising depth, each over the pictures before it.
class Camera : public Component {
public:
    float depth = 0;
    ClearMode clearMode = ClearMode::Color;
    Color background{0, 0, 0, 1};
    // The layers of objects that it sees.
    LayerMask cullingMask;

    float fieldOfView = 60;
    float nearPlane = 0.3f;
    float farPlane = 1000;
    bool isOrthographic = false;
    float orthographicSize = 5;
    // Fractions of the picture.
    Rect viewport{0, 0, 1, 1};
    // None is the screen.
    Ref<RenderTexture> targetTexture;

    // These replace what place and fields give, until they are reset.
    std::optional<float> aspect;
    std::optional<glm::mat4> projection;
    std::optional<glm::mat4> worldToCamera;

    // Are drawn over its world and its canvases.
    std::vector<Ref<CommandList>> afterTransparent;

    // Where it looks from at this moment, and all conversions between the world and its picture.
    CameraView GetView() const;

    // Draws now, with its canvases, layouts and letters brought up to date before.
    void Render();

    // The active camera that draws first into the screen; none when there is none.
    static Camera* GetMain();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    ENGINE_CLASS(Camera, (Component),
                 (depth, clearMode, background, cullingMask, fieldOfView, nearPlane, farPlane, isOrthographic,
                  orthographicSize, viewport, targetTexture))
};

}  // namespace engine
