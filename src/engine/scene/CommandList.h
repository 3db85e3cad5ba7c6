#pragma once

#include "engine/graphics/DrawList.h"

namespace engine {

class WorldRenderer;

// Additional drawing for a camera: renderers with other materials, passes or another view. The commands are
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
    // These two override those of the camera.
    std::optional<glm::mat4> worldToCamera;
    std::optional<glm::mat4> projection;
    std::vector<Command> commands;

    void Play(GraphicsDevice& device, CameraView view);

private:
    DrawList list;
    DrawList seen;  // items of one renderer
};

}  // namespace engine
