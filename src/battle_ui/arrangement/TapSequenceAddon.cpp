/*
 * Starts a round of placing by selecting the first card and listening for the end of a card drag.
 * If that drag succeeded with the selected card, or with nothing selected, the control's next
 * PointerUp starts another round, which first drops both subscriptions so that neither doubles.
 */
#include "battle_ui/arrangement/TapSequenceAddon.h"

#include "battle/characters/EntityConfig.h"
#include "battle_ui/arrangement/CharacterExpoControl.h"

namespace battle_ui {

void TapSequenceAddon::InitTapSequence() {
    CancelSequenceHandler();
    model.SelectFirstCard();
    model.eventEndDragCard.Add<&TapSequenceAddon::EndCardDragHandler>(this);
}

void TapSequenceAddon::EndCardDragHandler(DragCardArgs args) {
    if (!touchControl) return;
    touchControl->PointerUp.Remove<&TapSequenceAddon::InitTapSequence>(this);
    const Card& selected = model.SelectedCard();
    if (args.result && (!selected || *selected == *args.card))
        touchControl->PointerUp.Add<&TapSequenceAddon::InitTapSequence>(this);
}

void TapSequenceAddon::CancelSequenceHandler() {
    model.eventEndDragCard.Remove<&TapSequenceAddon::EndCardDragHandler>(this);
    if (touchControl) touchControl->PointerUp.Remove<&TapSequenceAddon::InitTapSequence>(this);
}

}  // namespace battle_ui
