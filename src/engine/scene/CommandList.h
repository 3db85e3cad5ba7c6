#pragma once

#include "engine/graphics/DrawList.h"

namespace engine {

class WorldRenderer;

// Draws renderers once more for a camera, with other materials, passes or another view. The commands are
// recorded once, and use the current state of the renderers in each frame.
class CommandList : public Object {
public:
    struct Command {
        Ref<WorldRenderer> renderer;
        size_t subMesh = 0;
        Ref<Material> material;
        int pass = 0;
    };

    std::optional<PixelRect> scissor;  // in pixels of the camera's picture
    // These two override the matrices of the camera.
    std::optional<glm::mat4> worldToCamera;
    std::optional<glm::mat4> projection;
    std::vector<Command> commands;

    void Play(GraphicsDevice& device, CameraView view);

private:
    DrawList list;
    DrawList seen;  // what the renderer of the current command draws
};

}  // namespace engine
