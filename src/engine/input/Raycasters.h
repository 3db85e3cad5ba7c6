#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Layers.h"

namespace engine {

// Lets touches find what lies on the canvas of its object. A canvas below needs one of its own.
class CanvasRaycaster : public RectComponent {
public:
    // What lies on this canvas alone under the event's position, topmost first.
    std::vector<PointerHit> Raycast(const PointerEvent& event) const;

private:
    ENGINE_CLASS(CanvasRaycaster, (RectComponent))
};

// On a camera: lets touches find the hit boxes that the camera sees, behind its canvases.
class WorldRaycaster : public Component {
public:
    LayerMask layers;

private:
    ENGINE_CLASS(WorldRaycaster, (Component), (layers))
};

// Everything that touches find at a pixel of the screen, topmost first: the reverse of how it is drawn.
std::vector<PointerHit> FindHits(const glm::vec2& point);

}  // namespace engine
