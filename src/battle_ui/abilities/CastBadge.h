#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Sequence.h"

namespace battle_ui {

// Jumps up, stays, fades, and makes room for what stands beside it; then it is gone.
engine::Sequence AnimateCast(engine::RectTransform& badge, engine::CanvasGroup& group, float seconds);

}  // namespace battle_ui
