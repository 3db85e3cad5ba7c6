/*
 * Builds the motion of floating messages: where they start, how they rise and fade, and an
 * optional pulse. Callers position the rectangle before MakeFlow(), which derives the end of the
 * rise from it.
 */
#include "ui/controls/FlowAnimation.h"

#include <algorithm>

#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

using engine::Ease;

float FindFlowHeight(const engine::RectTransform& rect, const glm::vec2& screenPoint) {
    const auto* camera = RectTransformExtension::FindCamera(rect.GetSceneObject());
    const float height = engine::ScreenPointToLocal(rect, screenPoint, camera).value_or(glm::vec2(0)).y;
    return std::min(height, rect.GetRect().GetTop());
}

engine::Sequence MakeFlow(engine::CanvasGroup& group, engine::RectTransform& rect) {
    group.SetAlpha(0);
    // The fade-in takes 0.35 s, and the rise of 280 units takes 2 s. The fade-out runs from 1.5 s
    // to 1.85 s, so the message is gone before the movement stops.
    const engine::Sequence flow =
        engine::MakeSequence()
            .Append(engine::TweenAlpha(&group, 1, 0.35f))
            .Join(engine::TweenLocalPosition(&rect, 1, rect.GetLocalPosition().y + 280, 2)
                      .SetEase(Ease::OutCirc))
            .Insert(1.5f, engine::TweenAlpha(&group, 0, 0.35f).SetEase(Ease::Linear));
    // Messages have to stay readable while a battle runs at a higher speed.
    flow.SetUnscaledTime();
    return flow;
}

engine::Sequence MakeFlowPulse(engine::RectTransform& rect) {
    return engine::MakeSequence()
        .Append(engine::TweenScale(&rect, 1.5f, 0.3f).SetEase(Ease::OutCubic))
        .Append(engine::TweenScale(&rect, 1, 0.3f).SetEase(Ease::Linear));
}

}  // namespace ui
