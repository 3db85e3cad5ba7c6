/*
 * Raises a button's event for primary clicks only, and only while the button and the canvas groups
 * around it are interactable.
 */
#include "engine/input/Button.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Button);

bool Button::IsInteractable() const { return interactable && GetGroupState(GetSceneObject()).interactable; }

void Button::OnPointerClick(PointerEvent& event) {
    if (event.button == PointerButton::Primary && IsInteractable()) click();
}

}  // namespace engine
