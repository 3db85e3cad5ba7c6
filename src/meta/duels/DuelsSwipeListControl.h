#pragma once

#include "engine/text/Text.h"
#include "widgets/LeagueControl.h"
#include "widgets/lists/SwipeListControl.h"

namespace meta {

// The page of a league, or of a whole band.
class DuelsSwipeListControlItem : public widgets::SwipeListControlItem {
public:
    // The player's own league; one below it, and one above.
    enum class Type { Current, Open, Close };

    void UpdateData(Type type, battle::LeagueType league, int rating, bool hideNumberLeague);

private:
    engine::Ref<widgets::LeagueControl> leagueControl;
    engine::Ref<engine::Text> myRatingText, requiredRatingText;
    engine::Ref<engine::SceneObject> requiredObject, currentObject, lockObject;
    // Around a master's.
    engine::Ref<engine::SceneObject> masterObject;

    ENGINE_CLASS(DuelsSwipeListControlItem, (widgets::SwipeListControlItem),
                 (leagueControl, myRatingText, requiredRatingText, requiredObject, currentObject, lockObject,
                  masterObject))
};

// The leagues of the duels: a page for each of the player's own band, and one for each other band. The player
// turns from his own one on to what he can reach.
class DuelsSwipeListControl : public widgets::SwipeListControl {
public:
    static int GetPageByLeagueIndex(int league, int currentAccountLeague);
    // With the player's own league.
    static int GetIndexLeagueByPage(int page);
    static int GetIndexLeagueByPage(int page, int currentAccountLeague);
    // That of a higher band stands for all of it.
    static bool IsWholeBand(int league, int currentAccountLeague);

    void ScrollToCurrentMyLeague(int myLeague, bool animated);

private:
    void SetParameters() override;
    void UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) override;
    void ScrollToDefault(bool animated) override;

    ENGINE_CLASS(DuelsSwipeListControl, (widgets::SwipeListControl))
};

}  // namespace meta
