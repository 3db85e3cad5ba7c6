/*
 * Passes a click on to m_OnClick if it came from the primary button and interactable is set.
 */
#include "meta/chat/rows/MessageButton.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(MessageButton);

void MessageButton::OnPointerClick(engine::PointerEvent& event) {
    if (interactable && event.button == engine::PointerButton::Primary) m_OnClick();
}

}  // namespace meta
