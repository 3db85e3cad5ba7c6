/*
 * Declares a dialog that pairs a swipe list with a single set of labels, progress and condition
 * rows, which is refilled for the cup of the current page.
 */
#pragma once

#include "meta/cups/UICupConditionItem.h"
#include "meta/cups/UICupSwipeListControl.h"
#include "ui/controls/UIControl.h"
#include "widgets/progress/DiscreteProgressBar.h"

namespace meta {

// The carousel of the campaign's cups, each with its conditions.
class UICupControlNew : public ui::UIControl {
public:
    // Needs a logged-in account, whose cup manager is read without a check.
    void Init(const net::Cup& value);
    // Keeps no pointer to the cup, so changes to it show only after another call.
    void UpdateData(const net::Cup& value);
    // Closes the dialog without completing a cup.
    void UIClickComplete();

protected:
    void OnShowComplete() override;

private:
    engine::Ref<UICupSwipeListControl> swipeListControl;
    engine::Ref<engine::RectTransform> conditionsList;
    engine::Ref<engine::Text> cupNameText;
    engine::Ref<widgets::DiscreteProgressBar> progressBar;
    engine::Ref<engine::SceneObject> completeButtonObject, progressDescriptionPanel;
    bool request = false;

    ENGINE_CLASS(UICupControlNew, (ui::UIControl),
                 (swipeListControl, conditionsList, cupNameText, progressBar, completeButtonObject,
                  progressDescriptionPanel, UIClickComplete))
};

}  // namespace meta
