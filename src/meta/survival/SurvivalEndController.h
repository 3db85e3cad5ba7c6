#pragma once

#include "battle_host/shell/BattleResult.h"
#include "meta/rewards/AutoFightPanel.h"
#include "meta/rewards/RewardAnimator.h"
#include "meta/survival/SurvivalAdButton.h"
#include "meta/survival/SurvivalContinueButton.h"
#include "widgets/BaseView.h"

namespace meta {

// The screen after a survival run, with the reward, a new record and the buttons for what comes next.
class SurvivalEndController : public widgets::BaseView {
public:
    // Opens the screen over the battlefield. The buttons appear when the stars have arrived.
    static void Open(const battle_host::SurvivalResult& result);

    void ShowReward(const net::SimpleReward& reward);
    void ShowButtons();
    void ShowNewRecord() { newRecordScreen->SetActive(true); }

    void ClickRestart();
    void ClickExit();

    void OnFocusChanged(bool isActiveFocus) override;
    void OnDestroyed() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    // The back key does the same as the exit button, once that is shown.
    void HandleBackKey();
    bool ShouldShowSurvivalAutoTimer() const;
    void BeginFight();
    static void Restart();

    engine::Ref<ui::UIButton> continueButtonTweener, finishButtonTweener;
    engine::Ref<SurvivalContinueButton> survivalContinueButton;
    engine::Ref<engine::SceneObject> newRecordScreen;
    engine::Ref<engine::Text> distanceText, boostersCountText;
    engine::Ref<SurvivalAdButton> survivalAdButton;
    engine::Ref<AutoFightPanel> autoFightPanel;

    engine::Ref<RewardAnimator> rewardAnimator;
    engine::Tween sequence;
    bool endStage = false;
    bool isLeaving = false;

    ENGINE_CLASS(SurvivalEndController, (widgets::BaseView),
                 (continueButtonTweener, finishButtonTweener, survivalContinueButton, newRecordScreen,
                  distanceText, boostersCountText, survivalAdButton, autoFightPanel, ClickRestart, ClickExit))
};

}  // namespace meta
