#pragma once

#include "foundation/tables/SpriteTables.h"
#include "widgets/lists/SwipeListControl.h"

// A carousel of the leagues of duels. The player can swipe to all but the last one.
class Leagues : public widgets::SwipeListControl {
private:
    void SetParameters() override;
    void UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) override;
    void ScrollToDefault(bool animated) override { ChangePage(2, animated); }

    engine::Ref<foundation::LeagueSprites> leagueSprites;

    ENGINE_CLASS(Leagues, (widgets::SwipeListControl), (leagueSprites))
};
