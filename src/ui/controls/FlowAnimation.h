#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Sequence.h"

// How messages float.
namespace ui {

// The height of a pixel of the screen, in the rectangle's own space; no more than its upper edge.
float FindFlowHeight(const engine::RectTransform& rect, const glm::vec2& screenPoint);
// Up from where it is, appearing and then fading away.
engine::Sequence MakeFlow(engine::CanvasGroup& group, engine::RectTransform& rect);
engine::Sequence MakeFlowPulse(engine::RectTransform& rect);

}  // namespace ui
