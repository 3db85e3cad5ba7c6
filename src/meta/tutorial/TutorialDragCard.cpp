/*
 * Fades the demonstration card and its finger highlight through two canvas groups, with one
 * sequence at a time.
 */
#include "meta/tutorial/TutorialDragCard.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(TutorialDragCard);

namespace {

constexpr float touched = 0.6f, fadeTime = 0.5f;

}  // namespace

void TutorialDragCard::Hide() {
    cardCanvasGroup->SetAlpha(0);
    mainCanvasGroup->SetAlpha(0);
}

void TutorialDragCard::TouchOn() {
    cardCanvasGroup->SetAlpha(0);
    Run(engine::MakeSequence().Append(engine::TweenAlpha(cardCanvasGroup, touched, fadeTime)));
}

void TutorialDragCard::TouchOff() {
    // Starts from the full highlight even if TouchOn() hadn't finished.
    cardCanvasGroup->SetAlpha(touched);
    // The fades run one after the other, so IsShown() stays true for about a second.
    Run(engine::MakeSequence()
            .Append(engine::TweenAlpha(cardCanvasGroup, 0, fadeTime))
            .Append(engine::TweenAlpha(mainCanvasGroup, 0, fadeTime)));
}

void TutorialDragCard::Run(const engine::Sequence& sequence) {
    // Otherwise an unfinished fade would go on changing the same alpha.
    tween.Kill();
    tween = sequence;
}

}  // namespace meta
