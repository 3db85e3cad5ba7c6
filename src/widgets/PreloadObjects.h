#pragma once

#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/scene/SceneObject.h"

namespace widgets {

// Has what a scene needs only later loaded together with it.
class PreloadObjects : public engine::Component {
private:
    std::vector<engine::Ref<engine::Texture>> textures;
    std::vector<engine::Ref<engine::SceneObject>> objects;

    ENGINE_CLASS(PreloadObjects, (engine::Component), (textures, objects))
};

}  // namespace widgets
