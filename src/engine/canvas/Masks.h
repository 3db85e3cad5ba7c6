#pragma once

#include "engine/canvas/RectComponent.h"

namespace engine {

// Clips the descendants of its object to its rectangle. Touches outside of the rectangle don't hit them.
class RectMask : public RectComponent {
    ENGINE_CLASS(RectMask, (RectComponent))
};

// Clips the descendants of its object to the shape of the object's graphic.
class ShapeMask : public RectComponent {
public:
    // Whether the graphic itself is visible, too.
    bool showsGraphic = true;

private:
    ENGINE_CLASS(ShapeMask, (RectComponent), (showsGraphic))
};

}  // namespace engine
