#pragma once

#include "engine/canvas/RectComponent.h"

namespace engine {

// Clips everything below to its rectangle. Touches outside of it hit nothing there.
class RectMask : public RectComponent {
    ENGINE_CLASS(RectMask, (RectComponent))
};

// Clips everything below to the shape of the graphic on its object.
class ShapeMask : public RectComponent {
public:
    // Whether the graphic itself is visible, too.
    bool showsGraphic = true;

private:
    ENGINE_CLASS(ShapeMask, (RectComponent), (showsGraphic))
};

}  // namespace engine
