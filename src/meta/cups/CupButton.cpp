/*
 * Shows a cup with its timer while it is active and not done, and opens the cup's screen on a
 * click. UpdateView stores the cup that Click later hands to the screen.
 */
#include "meta/cups/CupButton.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "meta/cups/UICupControl.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(CupButton);

void CupButton::UpdateView(const net::Cup& value) {
    // Keeps only the address, so the cup must outlive its use here.
    cup = &value;
    content->SetActive(cup->IsActive() && !cup->IsDone());
    simpleTimer->GetSceneObject().SetActive(cup->HasActiveTime());
    simpleTimer->SetTargetTime(cup->ActiveTime());
    cupImage->SetAvatar(std::string(base::EnumName(cup->CupName)));
}

void CupButton::Click() {
    if (!IsShown()) return;
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    stack.Show<UICupControl>(ui::DialogMode::Fullscreen, [&](UICupControl& screen) {
        stack.LockInterfaceAuto(screen);
        screen.UpdateData(cup);
    });
}

}  // namespace meta
