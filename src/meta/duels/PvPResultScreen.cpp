#include "meta/duels/PvPResultScreen.h"

#include "engine/types/DefineType.h"
#include "foundation/battle/IGamePlayer.h"

namespace meta {

ENGINE_TYPE(PvPResultScreen);

void PvPResultScreen::Initialize(const Data& result) {
    GameResultScreen::Initialize(result);
    // Gems and the points of an event add rows. The facts above them and the countdown below stay readable.
    if (const auto rewards = GetRewardAnimator()) rewards->FitRows(-545, -100);
    leftBanner->SetData(result.leftPlayer);
    rightBanner->SetData(result.rightPlayer);
    // Show the power of the players instead of the health of their gold heroes, which matters only in battle.
    for (const auto& banner : {leftBanner, rightBanner}) {
        banner->HideHpBar(false);
        banner->ShowPowerBar(false);
    }
}

void PvPResultScreen::UIRestartClick() {
    if (const auto host = foundation::ObjectExtensions::Find<foundation::IGamePlayer>())
        host->SetShouldStartAutomatically(false);
    GameResultScreen::UIRestartClick();
}

}  // namespace meta
