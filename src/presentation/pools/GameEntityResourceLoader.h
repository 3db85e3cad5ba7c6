#pragma once

#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class WorldRenderer;
}

namespace presentation {

class PoolSystem;

// On the body of a unit: what it will show besides itself. It is made before the battle, too.
class GameEntityResourceLoader : public engine::Component {
public:
    // The driver gets ready what they are drawn with. The body itself may be left out.
    void LoadResources(PoolSystem& pools, engine::KeptTextures& textures,
                       const engine::SceneObject* body) const;
    // Also of inactive objects.
    static void LoadMaterial(const engine::SceneObject& object, engine::KeptTextures& textures);

private:
    std::vector<engine::Ref<engine::SceneObject>> resources;

    ENGINE_CLASS(GameEntityResourceLoader, (engine::Component), (resources))
};

}  // namespace presentation
