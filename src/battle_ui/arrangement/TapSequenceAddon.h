#pragma once

#include "battle_ui/arrangement/CharacterExpoModel.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace battle_ui {

class CharacterExpoControl;

// Selects the next card when a hero was placed, so that each further hero takes a single tap.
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
