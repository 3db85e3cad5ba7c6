#pragma once

#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class WorldRenderer;
}

namespace presentation {

class PoolSystem;

// What the graphics driver has got ready for a battle, while that is loaded.
using Textures = std::vector<const engine::Texture*>;

// On the body of a unit: what it will show besides itself. It is made before the battle, too.
class GameEntityResourceLoader : public engine::Component {
public:
    // The body itself may be left out.
    void LoadResources(PoolSystem& pools, Textures& textures, const engine::SceneObject* body) const;
    // Also of inactive objects.
    static void LoadMaterial(const engine::SceneObject& object, Textures& textures);

private:
    std::vector<engine::Ref<engine::SceneObject>> resources;

    ENGINE_CLASS(GameEntityResourceLoader, (engine::Component), (resources))
};

}  // namespace presentation
