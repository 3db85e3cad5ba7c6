/*
 * Decides once per drag, by its first movement, whether this list or the handlers above it receive
 * the drag. The choice stays in routeToParent until OnEndDrag(), so one receiver gets the
 * beginning, all moves and the end.
 */
#include "ui/lists/SimpleScrollView.h"

#include <cmath>

#include "engine/input/EventSystem.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(SimpleScrollView);

void SimpleScrollView::SetDirection(ScrollDirection value) {
    direction = value;
    horizontal = direction == ScrollDirection::Horizontal;
    vertical = !horizontal;
}

// The direction isn't known yet, so both sides prepare for a drag.
void SimpleScrollView::OnPotentialDrag(engine::PointerEvent& event) {
    engine::CallHandlersAbove(GetSceneObject(), &engine::IPotentialDragHandler::OnPotentialDrag, event);
    ScrollView::OnPotentialDrag(event);
}

void SimpleScrollView::OnBeginDrag(engine::PointerEvent& event) {
    const int axis = GetAxis();
    // In a vertical list, a delta of (8, 3) goes to the parents. Equal parts stay here.
    routeToParent = std::abs(event.delta[1 - axis]) > std::abs(event.delta[axis]);
    if (routeToParent)
        engine::CallHandlersAbove(GetSceneObject(), &engine::IBeginDragHandler::OnBeginDrag, event);
    else
        ScrollView::OnBeginDrag(event);
}

void SimpleScrollView::OnDrag(engine::PointerEvent& event) {
    if (routeToParent)
        engine::CallHandlersAbove(GetSceneObject(), &engine::IDragHandler::OnDrag, event);
    else
        ScrollView::OnDrag(event);
}

void SimpleScrollView::OnEndDrag(engine::PointerEvent& event) {
    // Reset before the call, so that no later event is routed by an old choice.
    if (std::exchange(routeToParent, false))
        engine::CallHandlersAbove(GetSceneObject(), &engine::IEndDragHandler::OnEndDrag, event);
    else
        ScrollView::OnEndDrag(event);
}

}  // namespace ui
