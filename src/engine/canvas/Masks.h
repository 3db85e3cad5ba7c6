#pragma once

#include "engine/canvas/RectTransform.h"

namespace engine {

// Cuts what lies below to the own rectangle. Touches outside it find nothing there.
class RectMask : public Component {
public:
    static constexpr bool needsRect = true;

private:
    ENGINE_CLASS(RectMask, (Component))
};

// Cuts what lies below to the shape that the graphic on its object draws.
class ShapeMask : public Component {
public:
    static constexpr bool needsRect = true;

    // Whether the graphic itself is seen, too.
    bool showsGraphic = true;

private:
    ENGINE_CLASS(ShapeMask, (Component), (showsGraphic))
};

// Stands where a soft edge is meant. It cuts nothing.
class SoftMask : public Component {
private:
    ENGINE_CLASS(SoftMask, (Component))
};

}  // namespace engine
