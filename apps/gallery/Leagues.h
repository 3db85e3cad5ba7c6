#pragma once

#include "foundation/tables/SpriteTables.h"
#include "widgets/lists/SwipeListControl.h"

// The leagues of the duels side by side. The last one can't be reached by swiping.
class Leagues : public widgets::SwipeListControl {
private:
    void SetParameters() override;
    void UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) override;
    void ScrollToDefault(bool animated) override { ChangePage(2, animated); }

    engine::Ref<foundation::LeagueSprites> leagueSprites;

    ENGINE_CLASS(Leagues, (widgets::SwipeListControl), (leagueSprites))
};
