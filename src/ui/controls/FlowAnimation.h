#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Sequence.h"

// Animations of floating messages.
namespace ui {

// Converts the height of a screen point to the rectangle's space, clamped to the rectangle's upper edge.
float FindFlowHeight(const engine::RectTransform& rect, const glm::vec2& screenPoint);
// Moves the rectangle up from its position, while the group fades in and later out.
engine::Sequence MakeFlow(engine::CanvasGroup& group, engine::RectTransform& rect);
engine::Sequence MakeFlowPulse(engine::RectTransform& rect);

}  // namespace ui
