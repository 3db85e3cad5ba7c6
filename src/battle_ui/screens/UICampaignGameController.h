#pragma once

#include "battle_ui/injections/GameControlInjections.h"
#include "battle_ui/injections/ICampaignTutorialInjection.h"
#include "battle_ui/screens/UILiveGameController.h"

namespace battle_ui {

// The screen of towers and adventures.
class UICampaignGameController : public UILiveGameController {
public:
    void OnPlayClick() override { controlInjection->OnPlayGame(*this); }
    // Reports the start of the battle to analytics.
    virtual void ReportBeginQuest() { networkBroker->BeginQuestCampaign(); }
    virtual void ShowStartMessage();
    // Hides the tutorial's messages when Play is pressed.
    void EndLesson() { tutorialInjection->StepHandOnStartButtonEnd(); }
    // Shows or hides the button for replays of other players.
    void AnimationTipsButton(bool isShow, bool isAnimation);
    void UIHelperClick();

    void ShowControls(bool isAnimation) override;
    void HideControls(bool isAnimation) override;

    void OnCreated() override;

protected:
    void HandleGameEnter() override;
    void HandleGamePrepare() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;
    void HandleGameRestored() override;
    // Null in the campaign itself, where players have to cast themselves.
    foundation::BoolParam* GetAutoCastSetting() const override;

    // 0 for a loss.
    int32_t GetStars() const;

    engine::Ref<ui::UITween> starsAndGoldTween;

private:
    engine::Ref<engine::Text> questTitle;
    engine::Ref<ui::UITween> questTitleTween;
    // Null on screens without these panels.
    engine::Ref<ui::UITween> tipsTween, stars3Tween;
    // Whether these panels were shown before HideControls().
    bool safeTipsState = false, safeStars3State = false, safeStarsAndGoldState = false;

    std::shared_ptr<ICampaignTutorialInjection> tutorialInjection;
    std::shared_ptr<ICampaignGameControlInjection> controlInjection;
    INJECTED(tutorialInjection, controlInjection)

    ENGINE_CLASS(UICampaignGameController, (UILiveGameController),
                 (questTitle, questTitleTween, starsAndGoldTween, tipsTween, stars3Tween, UIHelperClick))
};

}  // namespace battle_ui
