#pragma once

#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "engine/tweens/Sequence.h"

namespace meta {

// The moving card that shows how to drag a hero onto the field, with a highlight for the finger.
class TutorialDragCard : public engine::RectComponent {
public:
    battle_ui::UICharacterCard& Card() const { return *card; }
    bool IsShown() const { return mainCanvasGroup->GetAlpha() > 0; }
    void Show() { mainCanvasGroup->SetAlpha(1); }
    void Hide();
    // These two fade the highlight in and out. After TouchOff() the card fades out, too.
    void TouchOn();
    void TouchOff();

    void OnDestroyed() override { tween.Kill(); }

private:
    void Run(const engine::Sequence& sequence);

    engine::Ref<battle_ui::UICharacterCard> card;
    engine::Ref<engine::CanvasGroup> cardCanvasGroup, mainCanvasGroup;
    engine::Sequence tween;

    ENGINE_CLASS(TutorialDragCard, (engine::RectComponent), (card, cardCanvasGroup, mainCanvasGroup))
};

}  // namespace meta
