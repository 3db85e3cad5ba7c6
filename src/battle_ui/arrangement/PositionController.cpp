/*
 * Passes arrangements between the alignment manager and the slots of the position saver.
 */
#include "battle_ui/arrangement/PositionController.h"

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(PositionController);

void PositionController::OnDisabled() {
    if (alignmentManager) alignmentManager->PlayClick.Remove<&PositionController::Save>(this);
}

int32_t PositionController::LoadSavedSlot() {
    const int32_t slot = positionSaver->GetCachedInt();
    positionSaver->SetCurrent(slot);
    return slot;
}

void PositionController::SaveLoad(int32_t slot) {
    if (slot == positionSaver->GetCurrentSlot() || !alignmentManager->IsAvaibleModel()) return;
    // Must come before SetCurrent, or the old arrangement would be stored in the new slot.
    Save();
    positionSaver->SetCurrent(slot);
    positionSaver->Load(*alignmentManager);
}

}  // namespace battle_ui
