#pragma once

#include "battle_ui/displays/UIPvpPlayerBanner.h"
#include "meta/rewards/GameResultScreen.h"

namespace meta {

// The result of a duel, with banners of both players.
class PvPResultScreen : public GameResultScreen {
public:
    void Initialize(const Data& result) override;
    // Restarts the duel, and lets the player arrange the squad first.
    void UIRestartClick() override;

private:
    engine::Ref<battle_ui::UIPvpPlayerBanner> leftBanner, rightBanner;

    ENGINE_CLASS(PvPResultScreen, (GameResultScreen), (leftBanner, rightBanner))
};

}  // namespace meta
