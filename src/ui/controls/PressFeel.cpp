#include "ui/controls/PressFeel.h"

#include "engine/canvas/Graphic.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(PressFeel);

void PressFeel::OnPointerDown(engine::PointerEvent& event) {
    if (event.button == engine::PointerButton::Primary) Show(true);
}

void PressFeel::OnPointerUp(engine::PointerEvent& event) {
    if (event.button == engine::PointerButton::Primary) Show(false);
}

void PressFeel::Show(bool isPressed) {
    constexpr float held = 1.7f;
    if (area) area->SetLocalScale(glm::vec3(isPressed ? held : 1));
    for (engine::Graphic* graphic :
         GetSceneObject().FindComponentsBelow<engine::Graphic>(engine::Look::InactiveToo))
        graphic->GetRenderer().light = isPressed ? light : 1;
}

}  // namespace ui
