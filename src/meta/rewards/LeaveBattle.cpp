/*
 * Takes one of two ways out of a battle. Rewards that are missing or not yet introduced are
 * dropped and the battle ends immediately; introduced ones first rise above the loading screen and
 * fly while it covers the change.
 */
#include "meta/rewards/LeaveBattle.h"

#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/dialogs/ScreenLoad.h"

using foundation::ObjectExtensions::Find;
using foundation::ObjectExtensions::Get;

namespace meta {

void LeaveBattle(const engine::Ref<RewardAnimator>& rewards, ui::UIControl& screen) {
    if (!rewards || !rewards->IsIntroduced()) {
        if (rewards) engine::Destroy(&rewards->GetSceneObject());
        Get<foundation::IGamePlayer>()->ExitGame();
        return screen.Hide(false);
    }
    rewards->RiseOverAll();
    rewards->AnimateMiddle(true);
    // Everything may be gone when the callback runs, so each object is checked again. The flight
    // starts before the game exits.
    ui::ScreenLoad::ShowNowBlack({nullptr, [rewards, left = engine::Ref(&screen)] {
                                      if (rewards) rewards->AnimateFinish(true);
                                      if (const auto host = Find<foundation::IGamePlayer>()) host->ExitGame();
                                      if (left) left->Hide(false);
                                  }});
}

}  // namespace meta
