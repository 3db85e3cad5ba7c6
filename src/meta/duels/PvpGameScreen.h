#pragma once

#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "widgets/hints/MedalHint.h"

namespace meta {

// The arena's head: it slides in, and takes the place of the page's title. It also explains who gets which
// medals, and when new opponents come.
class PvpGameScreen : public ui::UIControl {
public:
    void ClickMedal();
    void ClickResetTimer();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    // The page's, which may be missing.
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
