#pragma once

#include "engine/graphics/DrawList.h"

namespace engine {

class WorldRenderer;

// What a camera draws besides what it sees: renderers with materials, passes and a view of their own. It is
// recorded once and played in each picture, with the renderers as they are then.
class CommandList : public Object {
public:
    struct Command {
        Ref<WorldRenderer> renderer;
        size_t subMesh = 0;
        Ref<Material> material;
        int pass = 0;
    };

    std::optional<PixelRect> scissor;  // of the camera's picture
    // In place of the camera's own.
    std::optional<glm::mat4> worldToCamera;
    std::optional<glm::mat4> projection;
    std::vector<Command> commands;

    void Play(GraphicsDevice& device, CameraView view);

private:
    DrawList list;
    DrawList seen;  // of one renderer
};

}  // namespace engine
