#pragma once

#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "battle_ui/arrangement/IPositionSaver.h"

namespace battle_ui {

// Saves the positions of the squad to the current slot when Play is pressed, and switches between slots.
class PositionController : public engine::Component {
public:
    // Selects the slot that was chosen last, and returns it.
    int32_t LoadSavedSlot();
    // Saves the current positions, and then loads those of the given slot.
    void SaveLoad(int32_t slot);

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnEnabled() override { alignmentManager->PlayClick.Add<&PositionController::Save>(this); }
    void OnDisabled() override;

private:
    void Save() { positionSaver->Save(alignmentManager->GetActiveHeroes()); }

    engine::Ref<CharacterAlignmentManager> alignmentManager;
    std::shared_ptr<IPositionSaver> positionSaver;
    INJECTED(positionSaver)

    ENGINE_CLASS(PositionController, (engine::Component), (alignmentManager, SaveLoad))
};

}  // namespace battle_ui
