#pragma once

#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "battle_ui/arrangement/IPositionSaver.h"

namespace battle_ui {

// Keeps the squad's places in the chosen slot at Play, and changes between slots.
class PositionController : public engine::Component {
public:
    // Makes the slot of the last time the current one.
    int32_t LoadSavedSlot();
    // Keeps the present places, and puts the squad where it stood in that slot.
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
