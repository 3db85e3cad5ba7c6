#pragma once

#include <boost/describe/enum.hpp>

#include "engine/text/Text.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITimer.h"
#include "widgets/lists/SwipeListControl.h"

namespace meta {

// The player's current stage, a completed one, or one that is still locked.
enum class SwipeListItemState { Current, Open, Close };
BOOST_DESCRIBE_ENUM(SwipeListItemState, Current, Open, Close)

class SurvivalSwipeListControlItem : public widgets::SwipeListControlItem {
public:
    // "value" is the distance that the player has reached in this stage.
    void UpdateData(SwipeListItemState state, int32_t value, int32_t index);

    SwipeListItemState State{};

private:
    void ShowProgress(int32_t value);

    engine::Ref<engine::SceneObject> stagePictures;
    engine::Ref<engine::SceneObject> lockObject, completedObject;
    engine::Ref<ui::UISimpleProgressBar> progressBar;
    engine::Ref<engine::Text> currentDistance, titleText;
    engine::Ref<ui::UITimer> timer;

    ENGINE_CLASS(SurvivalSwipeListControlItem, (widgets::SwipeListControlItem),
                 (stagePictures, lockObject, completedObject, progressBar, currentDistance, titleText, timer))
};

// The carousel of survival stages, with the season at its end.
class SurvivalSwipeListControl : public widgets::SwipeListControl {
public:
    // The player's current stage, and the distance reached in it.
    int32_t CurrentIndex = 0;
    int32_t CurrentValue = 0;

    bool IsAtCurrent() const { return GetActivePage() == CurrentIndex; }

private:
    void SetParameters() override;
    void UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) override;
    void ScrollToDefault(bool animated) override { ChangePage(CurrentIndex, animated); }
    void ScrollToCursor(bool animated) override { ChangePage(GetActivePage(), animated); }

    ENGINE_CLASS(SurvivalSwipeListControl, (widgets::SwipeListControl))
};

}  // namespace meta
