/*
 * Gives a button feedback for presses of the primary pointer button: each graphic below it gets
 * darker and its touch area grows, until the release undoes both. If the component is disabled
 * during a press, it passes a release to the UIButton on the same object.
 */
#include "ui/controls/PressFeel.h"

#include <utility>

#include "engine/canvas/Graphic.h"
#include "engine/types/DefineType.h"
#include "ui/controls/UIButton.h"

namespace ui {

ENGINE_TYPE(PressFeel);

void PressFeel::OnPointerDown(engine::PointerEvent& event) {
    if (event.button == engine::PointerButton::Primary) Show(true);
}

void PressFeel::OnPointerUp(engine::PointerEvent& event) {
    if (event.button == engine::PointerButton::Primary) Show(false);
}

// An inactive button doesn't hear of the release, and would stay small until the next press.
void PressFeel::OnDisabled() {
    auto* const button = GetSceneObject().FindComponent<UIButton>();
    engine::PointerEvent release;
    // The flag is cleared before the button is called, so a press yields at most one such release.
    if (std::exchange(isHeld, false) && button) button->OnPointerUp(release);
    Show(false);
}

void PressFeel::Show(bool isPressed) {
    constexpr float held = 1.7f;
    isHeld = isPressed;
    if (area) area->SetLocalScale(glm::vec3(isPressed ? held : 1));
    // Inactive graphics are included, so one that appears during the press already has the right
    // light. A release writes 1, not the light from before the press.
    for (engine::Graphic* graphic :
         GetSceneObject().FindComponentsBelow<engine::Graphic>(engine::Look::InactiveToo))
        graphic->GetRenderer().light = isPressed ? light : 1;
}

}  // namespace ui
