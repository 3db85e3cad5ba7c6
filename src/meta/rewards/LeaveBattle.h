#pragma once

#include "meta/rewards/RewardAnimator.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Returns from a battle's result to the menus. The rewards fly to their counters while the screen changes.
// Without rewards, the result screen just hides.
void LeaveBattle(const engine::Ref<RewardAnimator>& rewards, ui::UIControl& screen);

}  // namespace meta
