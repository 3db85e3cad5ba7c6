#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/scene/UiEvent.h"

namespace engine {

// Raises an event when it is clicked. Its object or a child needs a graphic with takesHits.
class Button : public Component, public IPointerDownHandler, public IPointerClickHandler {
public:
    UiEvent click;
    bool interactable = true;

    // Whether the button and all canvas groups around it are interactable.
    bool IsInteractable() const;

    // Handles the press, so that it isn't passed on to a parent of the button.
    void OnPointerDown(PointerEvent&) override {}
    void OnPointerClick(PointerEvent& event) override;

private:
    ENGINE_CLASS(Button, (Component, IPointerDownHandler, IPointerClickHandler), (click, interactable))
};

}  // namespace engine
