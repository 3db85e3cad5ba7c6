#pragma once

#include "engine/text/Text.h"
#include "ui/controls/ControlFaderBase.h"

namespace widgets {

// Shows a bubble by growing it from a small box, first in height, then in width. Hides it by fading it out.
class TutorialBubbleShower : public ui::TweenFader {
public:
    // The initial size as a fraction of the full one, and durations in seconds.
    float minScaleSizeVertical = 0.2f;
    float minScaleSizeHorizontal = 0.2f;
    float scaleDurationFirstPhase = 0.33f;
    float scaleDurationSecondPhase = 0.33f;
    float fadeDuration = 0.35f;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void HandleShow(ui::UIControl& shown, bool animated);
    engine::Tween StartShow() override;
    engine::Tween StartHide() override;
    void SetShown() override;
    void SetHidden() override;

    engine::Ref<engine::Text> text;
    // The full size of the bubble, while it grows.
    std::optional<glm::vec2> size;

    ENGINE_CLASS(TutorialBubbleShower, (ui::TweenFader),
                 (minScaleSizeVertical, minScaleSizeHorizontal, scaleDurationFirstPhase,
                  scaleDurationSecondPhase, fadeDuration, text))
};

}  // namespace widgets
