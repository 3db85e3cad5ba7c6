#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/scene/UiEvent.h"

namespace engine {

// Raises an event when it is clicked. It needs a graphic with takesHits on its object or below.
class Button : public Component, public IPointerDownHandler, public IPointerClickHandler {
public:
    UiEvent click;
    bool interactable = true;

    // Whether the button and all canvas groups above it are interactable.
    bool IsInteractable() const;

    // Handles the press, so that no object above the button is pressed.
    void OnPointerDown(PointerEvent&) override {}
    void OnPointerClick(PointerEvent& event) override;

private:
    ENGINE_CLASS(Button, (Component, IPointerDownHandler, IPointerClickHandler), (click, interactable))
};

}  // namespace engine
