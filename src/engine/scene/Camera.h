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

// A camera that looks along its object's forward axis. Cameras draw over each other, in order of depth.
class Camera : public Component {
public:
    float depth = 0;
    ClearMode clearMode = ClearMode::Color;
    Color background{0, 0, 0, 1};
    // The layers of the objects that the camera draws.
    LayerMask cullingMask;

    float fieldOfView = 60;
    float nearPlane = 0.3f;
    float farPlane = 1000;
    bool isOrthographic = false;
    float orthographicSize = 5;
    // The part of the picture in which the camera draws, as fractions of it.
    Rect viewport{0, 0, 1, 1};
    // Null for the screen.
    Ref<RenderTexture> targetTexture;

    // These three override the values from the transform and the fields above, until they are reset.
    std::optional<float> aspect;
    std::optional<glm::mat4> projection;
    std::optional<glm::mat4> worldToCamera;

    // Commands that are drawn over the camera's world and canvases.
    std::vector<Ref<CommandList>> afterTransparent;

    // The current position and projection, with all conversions between the world and the picture.
    CameraView GetView() const;

    // Draws immediately, after updating the canvases, layouts and letters.
    void Render();

    // The active camera that draws to the screen first, or null.
    static Camera* GetMain();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    ENGINE_CLASS(Camera, (Component),
                 (depth, clearMode, background, cullingMask, fieldOfView, nearPlane, farPlane, isOrthographic,
                  orthographicSize, viewport, targetTexture))
};

}  // namespace engine
