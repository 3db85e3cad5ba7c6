#pragma once

#include "battle_ui/displays/UIPvpPlayerBanner.h"
#include "meta/rewards/GameResultScreen.h"

namespace meta {

// What follows a duel: also who has fought.
class PvPResultScreen : public GameResultScreen {
public:
    void Initialize(const Data& result) override;
    // Again with the squad that the player arranges.
    void UIRestartClick() override;

private:
    engine::Ref<battle_ui::UIPvpPlayerBanner> leftBanner, rightBanner;

    ENGINE_CLASS(PvPResultScreen, (GameResultScreen), (leftBanner, rightBanner))
};

}  // namespace meta
