#pragma once

#include "engine/scene/Component.h"

namespace engine {

// A light along its object's forward axis. Renderers with castsShadow draw shadows on the ground while a
// light is enabled.
class Light : public Component {
    ENGINE_CLASS(Light, (Component))
};

}  // namespace engine
