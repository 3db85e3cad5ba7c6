#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Layers.h"

namespace engine {

// Makes the graphics on its canvas receive pointer events. A nested canvas needs its own raycaster.
class CanvasRaycaster : public RectComponent {
public:
    // Returns the objects on this canvas that are under the event's position, topmost first.
    std::vector<PointerHit> Raycast(const PointerEvent& event) const;

private:
    ENGINE_CLASS(CanvasRaycaster, (RectComponent))
};

// Makes the hit boxes that the camera on its object sees receive pointer events, below the camera's canvases.
class WorldRaycaster : public Component {
public:
    LayerMask layers;

private:
    ENGINE_CLASS(WorldRaycaster, (Component), (layers))
};

// Returns all objects that can receive pointer events at a pixel of the screen, topmost first.
std::vector<PointerHit> FindHits(const glm::vec2& point);

}  // namespace engine
