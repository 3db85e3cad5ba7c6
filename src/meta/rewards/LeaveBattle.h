#pragma once

#include "meta/rewards/RewardAnimator.h"
#include "ui/controls/UIControl.h"

namespace meta {

// From a battle's result back to the menus: what was won flies there while the screen changes. Without
// rewards that may fly the screen simply hides.
void LeaveBattle(const engine::Ref<RewardAnimator>& rewards, ui::UIControl& screen);

}  // namespace meta
