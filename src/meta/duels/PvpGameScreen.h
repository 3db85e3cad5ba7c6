#pragma once

#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "widgets/hints/MedalHint.h"

namespace meta {

// The header of the arena's page, which slides in and replaces the title. Its buttons explain the medals and
// the timer for new opponents.
class PvpGameScreen : public ui::UIControl {
public:
    void ClickMedal();
    void ClickResetTimer();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    // The title of the page; may be null.
    engine::Ref<engine::SceneObject> TabTitle;
    engine::Ref<ui::UITween> tween;
    engine::Ref<widgets::SimpleHint> hintPrefab;
    engine::Ref<widgets::MedalHint> medalHintPrefab;
    engine::Ref<engine::RectTransform> medalHintTransform, resetTimerHintTransform;

    ENGINE_CLASS(PvpGameScreen, (ui::UIControl),
                 (TabTitle, tween, hintPrefab, medalHintPrefab, medalHintTransform, resetTimerHintTransform,
                  ClickMedal, ClickResetTimer))
};

}  // namespace meta
