#pragma once

#include "engine/canvas/RectComponent.h"

namespace engine {

// Cuts what lies below to the own rectangle. Touches outside it find nothing there.
class RectMask : public RectComponent {
    ENGINE_CLASS(RectMask, (RectComponent))
};

// Cuts what lies below to the shape that the graphic on its object draws.
class ShapeMask : public RectComponent {
public:
    // Whether the graphic itself is seen, too.
    bool showsGraphic = true;

private:
    ENGINE_CLASS(ShapeMask, (RectComponent), (showsGraphic))
};

}  // namespace engine
