/*
 * Lies over a scrolling list and passes touches on to the buttons beneath it. The press picks the
 * button, the release goes to the same one, and the click uses it up. Drags go to the scroll.
 */
#include "ui/lists/FacadeUIHitBoxScrollSnap.h"

#include "engine/Engine.h"
#include "engine/input/EventSystem.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(FacadeUIHitBoxScrollSnap);

UIButton* FacadeUIHitBoxScrollSnap::GetItem(const engine::PointerEvent& event) const {
    // This object is hit as well and has to be skipped to find what lies beneath it.
    for (const engine::PointerHit& hit : engine::Engine::Get().eventSystem.RaycastAll(event))
        if (hit.object != &GetSceneObject())
            if (auto* button = hit.object->FindComponentAbove<UIButton>()) return button;
    return nullptr;
}

void FacadeUIHitBoxScrollSnap::OnPointerDown(engine::PointerEvent& event) {
    // Remembered until the click, so a tap on a moving list presses no button, even if the list
    // has stopped by then.
    isMoves = scroll && scroll->IsMoves();
    if (isMoves) return;
    item = GetItem(event);
    if (item) item->OnPointerDown(event);
}

void FacadeUIHitBoxScrollSnap::OnPointerUp(engine::PointerEvent& event) {
    if (item) item->OnPointerUp(event);
}

void FacadeUIHitBoxScrollSnap::OnPointerClick(engine::PointerEvent& event) {
    // Clears item before the button's handler runs, so one press gives at most one click.
    const engine::Ref<UIButton> clicked = std::exchange(item, nullptr);
    if (clicked && !isMoves && !(scroll && scroll->IsMoves())) clicked->OnPointerClick(event);
}

void FacadeUIHitBoxScrollSnap::OnPotentialDrag(engine::PointerEvent& event) {
    // Lets a drag begin with the first movement, without a minimum distance.
    event.useDragThreshold = false;
    scroll->OnPotentialDrag(event);
}

}  // namespace ui
