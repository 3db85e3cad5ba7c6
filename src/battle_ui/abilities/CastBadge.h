#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tweens/Sequence.h"

namespace battle_ui {

// The badge pops up, stays for these seconds, fades and shrinks, and is then destroyed.
engine::Sequence AnimateCast(engine::RectTransform& badge, engine::CanvasGroup& group, float seconds);

}  // namespace battle_ui
