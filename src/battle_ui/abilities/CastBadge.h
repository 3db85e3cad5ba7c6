#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Sequence.h"

namespace battle_ui {

// Pops the badge up, keeps it for "seconds", fades it out and destroys it.
engine::Sequence AnimateCast(engine::RectTransform& badge, engine::CanvasGroup& group, float seconds);

}  // namespace battle_ui
