#pragma once

#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class WorldRenderer;
}

namespace presentation {

class PoolSystem;

// Lists the objects that a unit's body will show besides itself, so that they are pooled before the battle.
class GameEntityResourceLoader : public engine::Component {
public:
    // Pools the listed objects and prepares their textures. "body" may be null.
    void LoadResources(PoolSystem& pools, engine::KeptTextures& textures,
                       const engine::SceneObject* body) const;
    // Prepares the textures of an object, including its inactive parts.
    static void LoadMaterial(const engine::SceneObject& object, engine::KeptTextures& textures);

private:
    std::vector<engine::Ref<engine::SceneObject>> resources;

    ENGINE_CLASS(GameEntityResourceLoader, (engine::Component), (resources))
};

}  // namespace presentation
