/*
 * Switches the pictures of a checkpoint mark: UpdateData() picks its kind, and ActiveState()
 * lights it or turns it off.
 */
#include "battle_ui/displays/ProgressDelimiter.h"

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(ProgressDelimiter);

void ProgressDelimiter::UpdateData(const battle::SurvivalInfo& info, int32_t newCheckpoint) {
    checkpoint = newCheckpoint;
    isStar = info.IsStar(checkpoint);
    const bool isRollback = info.IsRollback(checkpoint);
    star->SetActive(isStar);
    rollback->SetActive(isRollback);
    simple->SetActive(!isStar && !isRollback);
}

void ProgressDelimiter::ActiveState(bool active, bool animated) {
    // Compares with the old state before it is overwritten, so a mark that is already lit doesn't
    // play the effect again.
    if (active && !isActiveState && animated) starEffect->Play();
    isActiveState = active;
    starOn->SetActive(active);
    starOff->SetActive(!active);
}

}  // namespace battle_ui
