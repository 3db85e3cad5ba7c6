#pragma once

#include "engine/text/Text.h"
#include "widgets/LeagueControl.h"
#include "widgets/lists/SwipeListControl.h"

namespace meta {

// The page of a league, or of a whole band of three leagues.
class DuelsSwipeListControlItem : public widgets::SwipeListControlItem {
public:
    // The player's own league, a lower one, and a higher one.
    enum class Type { Current, Open, Close };

    void UpdateData(Type type, battle::LeagueType league, int rating, bool hideNumberLeague);

private:
    engine::Ref<widgets::LeagueControl> leagueControl;
    engine::Ref<engine::Text> myRatingText, requiredRatingText;
    engine::Ref<engine::SceneObject> requiredObject, currentObject, lockObject;
    // Shown around master leagues.
    engine::Ref<engine::SceneObject> masterObject;

    ENGINE_CLASS(DuelsSwipeListControlItem, (widgets::SwipeListControlItem),
                 (leagueControl, myRatingText, requiredRatingText, requiredObject, currentObject, lockObject,
                  masterObject))
};

// The carousel of leagues: a page for each league in the player's own band, and one for each other band. The
// player can't scroll to leagues below their own.
class DuelsSwipeListControl : public widgets::SwipeListControl {
public:
    static int GetPageByLeagueIndex(int league, int currentAccountLeague);
    // Uses the league of the player who is logged in.
    static int GetIndexLeagueByPage(int page);
    static int GetIndexLeagueByPage(int page, int currentAccountLeague);
    // Whether the page of this league represents its whole band. True for all higher bands.
    static bool IsWholeBand(int league, int currentAccountLeague);

    void ScrollToCurrentMyLeague(int myLeague, bool animated);

private:
    void SetParameters() override;
    void UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) override;
    void ScrollToDefault(bool animated) override;

    ENGINE_CLASS(DuelsSwipeListControl, (widgets::SwipeListControl))
};

}  // namespace meta
