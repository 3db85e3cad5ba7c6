/*
 * Passes the gold to an animated counter, which reports its changing number through eventUpdate,
 * and ShowNumber() copies that number into the text.
 */
#include "battle_ui/displays/SurvivalGoldController.h"

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(SurvivalGoldController);

void SurvivalGoldController::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    intAnimatedCounter->eventUpdate.Add<&SurvivalGoldController::ShowNumber>(this);
    hub.Add<&SurvivalGoldController::OnRestored>(globalEvents->GameRestored, this);
    hub.Add<&SurvivalGoldController::OnAccountUpdated>(networkBroker->EventAccountUpdated(), this);
    SetValue(0, false);
}

void SurvivalGoldController::OnDestroyed() {
    // The subscriptions were made in OnCreated(), not on enabling, so the gold stays current even
    // while the control is disabled.
    hub.Clear();
    UIControl::OnDestroyed();
}

void SurvivalGoldController::ShowNumber() {
    goldText->SetText(std::to_string(intAnimatedCounter->GetCurrentValue()));
}

}  // namespace battle_ui
