#pragma once

#include "battle_ui/arrangement/CharacterExpoModel.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace battle_ui {

class CharacterExpoControl;

// Lets heroes be placed by one tap after the other: when the selected one stands, the next is selected.
class TapSequenceAddon : public engine::Object {
public:
    TapSequenceAddon(CharacterExpoModel& model, CharacterExpoControl& touchControl)
        : model(model), touchControl(&touchControl) {}
    ~TapSequenceAddon() override { CancelSequenceHandler(); }

    void InitTapSequence();

private:
    void EndCardDragHandler(DragCardArgs args);
    void CancelSequenceHandler();

    CharacterExpoModel& model;
    engine::Ref<CharacterExpoControl> touchControl;
};

}  // namespace battle_ui
