#pragma once

#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/scene/SceneObject.h"

namespace widgets {

// Refers to objects that a scene needs later, so that they are loaded together with it.
class PreloadObjects : public engine::Component {
private:
    std::vector<engine::Ref<engine::Texture>> textures;
    std::vector<engine::Ref<engine::SceneObject>> objects;

    ENGINE_CLASS(PreloadObjects, (engine::Component), (textures, objects))
};

}  // namespace widgets
