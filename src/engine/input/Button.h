#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/scene/UiEvent.h"

namespace engine {

// Raises an event when it is clicked. A graphic here or below that takes hits is its surface.
class Button : public Component, public IPointerDownHandler, public IPointerClickHandler {
public:
    UiEvent click;
    bool interactable = true;

    // Neither it nor a canvas group above is switched off.
    bool IsInteractable() const;

    // A press ends here: what lies around the button is not pressed.
    void OnPointerDown(PointerEvent&) override {}
    void OnPointerClick(PointerEvent& event) override;

private:
    ENGINE_CLASS(Button, (Component, IPointerDownHandler, IPointerClickHandler), (click, interactable))
};

}  // namespace engine
