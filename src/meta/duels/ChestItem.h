#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"

namespace meta {

// The crown chest, into which the rating from a duel flies.
class ChestItem : public engine::RectComponent {
public:
    engine::RectTransform& Target() const { return *targetRectTransform; }
    // Shakes the chest. With animateText, the rating is shown for a moment in place of the progress.
    void Shake(int64_t rating, bool animateText);

    void OnDestroyed() override { tween.Kill(); }

private:
    void ShowRating(bool isShown);

    engine::Ref<engine::RectTransform> targetRectTransform, scaleRectTransform;
    engine::Ref<engine::Text> animatedRatingText;
    engine::Ref<engine::CanvasGroup> progressTextObject;
    engine::Tween tween;

    ENGINE_CLASS(ChestItem, (engine::RectComponent),
                 (targetRectTransform, scaleRectTransform, animatedRatingText, progressTextObject))
};

}  // namespace meta
