#pragma once

#include "engine/canvas/Image.h"
#include "shell/main/ModeItemBase.h"
#include "ui/controls/UITimer.h"
#include "widgets/LeagueControl.h"

namespace shell {

// The card of the duels, with the player's league and rating, and the time until new opponents arrive.
class ModeItemDuels : public ModeItemBase {
public:
    void OnCreated() override;

protected:
    void OnUpdateData(bool animated) override;
    void ToggleModes() override;

private:
    engine::Ref<engine::Image> leagueBack;
    engine::Ref<foundation::LeagueSprites> leagueSprites;
    engine::Ref<engine::Text> leagueText;
    engine::Ref<ui::UITimer> resetTimer;
    engine::Ref<widgets::LeagueControl> leagueControl;
    engine::Ref<engine::Text> ratingText, level;

    ENGINE_CLASS(ModeItemDuels, (ModeItemBase),
                 (leagueBack, leagueSprites, leagueText, resetTimer, leagueControl, ratingText, level))
};

}  // namespace shell
