/*
 * Builds the panel from its template and opens or closes it by sending its page view a made-up
 * scroll event.
 */
#include "shell/debug/DebugPanel.h"

#include "engine/types/DefineType.h"

namespace shell {

ENGINE_TYPE(DebugPanel);

DebugPanel& DebugPanel::CreatePanel(engine::Parent parent) {
    return engine::Instantiate(engine::Engine::Get().resources.Load<DebugPanel>("DebugPanel"), parent);
}

void DebugPanel::OnCreated() {
    // Without a page view there is nothing to slide, so the button gets no handler.
    if (pageScrollRect) openCloseButton->eventClick.Add(this, [this](ui::UIButton&) { ToggleOpenClose(); });
    exitButton->eventClick.Add(this, [this](ui::UIButton&) { engine::Destroy(&GetSceneObject()); });
    SetState(isStateOpen);
}

void DebugPanel::ToggleOpenClose() {
    isStateOpen = !isStateOpen;
    SetState(isStateOpen);
}

void DebugPanel::SetState(bool isOpen) {
    openButtonIcon->SetActive(!isOpen);
    closeButtonIcon->SetActive(isOpen);
    if (!pageScrollRect) return;
    // Opening scrolls by -100 and goes on at a velocity of -5000, closing does the same with
    // positive numbers.
    const float delta = isOpen ? -100 : 100;
    engine::PointerEvent scroll;
    scroll.scrollDelta = {delta, 0};
    pageScrollRect->OnScroll(scroll);
    // The velocity keeps the view scrolling until it reaches its first or last page.
    pageScrollRect->SetVelocity({delta * 50, 0});
}

}  // namespace shell
