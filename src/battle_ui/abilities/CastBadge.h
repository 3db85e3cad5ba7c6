#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Sequence.h"

namespace battle_ui {

// Lets a badge pop up, stay for these seconds, fade and shrink. Then destroys it.
engine::Sequence AnimateCast(engine::RectTransform& badge, engine::CanvasGroup& group, float seconds);

}  // namespace battle_ui
