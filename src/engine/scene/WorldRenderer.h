#pragma once

#include "engine/graphics/DrawList.h"
#include "engine/scene/Component.h"

namespace engine {

// Something that is seen in the world, and not on a canvas.
class WorldRenderer : public Component {
public:
    // Higher ones are drawn later; of equal ones the farther first.
    int sortingLayer = 0;
    int sortingOrder = 0;

    virtual void AddTo(DrawList& list) = 0;

private:
    ENGINE_CLASS(WorldRenderer, (Component), (sortingLayer, sortingOrder))
};

}  // namespace engine
