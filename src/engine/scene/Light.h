#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Shines along its object's forward. While one is switched on, renderers that cast a shadow lay it on the
// ground.
class Light : public Component {
    ENGINE_CLASS(Light, (Component))
};

}  // namespace engine
