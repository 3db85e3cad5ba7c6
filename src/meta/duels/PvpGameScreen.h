#pragma once

#include "ui/controls/UIControl.h"
#include "widgets/hints/MedalHint.h"

namespace meta {

// Explains what the arena's head shows: who gets which medals, and when new opponents come.
class PvpGameScreen : public ui::UIControl {
public:
    void ClickMedal();
    void ClickResetTimer();

private:
    engine::Ref<widgets::SimpleHint> hintPrefab;
    engine::Ref<widgets::MedalHint> medalHintPrefab;
    engine::Ref<engine::RectTransform> medalHintTransform, resetTimerHintTransform;

    ENGINE_CLASS(PvpGameScreen, (ui::UIControl),
                 (hintPrefab, medalHintPrefab, medalHintTransform, resetTimerHintTransform, ClickMedal,
                  ClickResetTimer))
};

}  // namespace meta
