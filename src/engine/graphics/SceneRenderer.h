#pragma once

#include <map>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/GraphicsDevice.h"

namespace engine {

class Camera;

// Draws the open scenes, camera by camera in the order of their depth: first the world, then the camera's
// canvases. The overlays are drawn last. Without a device nothing is drawn.
class SceneRenderer {
public:
    void SetDevice(GraphicsDevice* value) { device = value; }
    GraphicsDevice* GetDevice() const { return device; }
    // Whether DrawFrame() draws. Off while nobody sees the frames; Camera::Render() draws in any case.
    bool drawsFrames = true;

    Fog fog;
    // How far from the camera renderers cast a shadow, while a light is switched on.
    float shadowDistance = 60;

    void DrawFrame();
    void Draw(const Camera& camera);

private:
    void DrawOverlays();

    GraphicsDevice* device = nullptr;
    // A list for each camera, and one for the overlays, with the key null. Unchanged lists aren't rebuilt.
    std::map<const Camera*, DrawList> lists;
};

}  // namespace engine
