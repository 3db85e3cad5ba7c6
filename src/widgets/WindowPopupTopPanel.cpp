/*
 * Sets a popup's title and passes clicks on its close button to the caller's event.
 */
#include "widgets/WindowPopupTopPanel.h"

#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(WindowPopupTopPanel);

void WindowPopupTopPanel::Init(std::string titleText, const engine::Event<ui::UIButton&>& complete) {
    // The handler holds its own copy of the event, so the caller's may be gone by the time of the
    // click.
    closeButton->eventClick.Add(this, [complete](ui::UIButton& button) { complete(button); });
    title->SetText(std::move(titleText));
}

}  // namespace widgets
