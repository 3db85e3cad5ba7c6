#pragma once

#include "meta/cups/UICupConditionItem.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"
#include "widgets/progress/DiscreteProgressBar.h"

namespace meta {

// The screen of a cup with its conditions. The player completes the cup here once all of them are met.
class UICupControl : public ui::UIControl {
public:
    // Returns this, or null if "value" is null or nobody is logged in.
    UICupControl* UpdateData(const net::Cup* value);
    void UIClickComplete();

protected:
    void OnShowComplete() override;

private:
    void ShowState(bool isReady);
    void ShowConditions();

    engine::Ref<foundation::UISoundPlayer> gratsPlayer;
    engine::Ref<foundation::ClipPreset> gratsClip;
    engine::Ref<ui::UITimer> uiTimer;
    engine::Ref<engine::SceneObject> timerPanel, progressDescriptionPanel, completeButtonObject, rewardObject,
        listObject, bottomPanel, messagePanel;
    engine::Ref<engine::RectTransform> conditionsList, cupContainer;
    engine::Ref<widgets::DiscreteProgressBar> progressBar;
    engine::Ref<engine::Text> messageText, cupNameText;

    engine::Ref<engine::SceneObject> cupInstance;
    const net::Cup* cup = nullptr;  // owned by the account
    bool requestCompleteCup = false;

    ENGINE_CLASS(UICupControl, (ui::UIControl),
                 (gratsPlayer, gratsClip, uiTimer, timerPanel, conditionsList, progressBar,
                  progressDescriptionPanel, completeButtonObject, cupContainer, rewardObject, listObject,
                  bottomPanel, messagePanel, messageText, cupNameText, UIClickComplete))
};

}  // namespace meta
