#pragma once

#include "battle_host/shell/BattleResult.h"
#include "meta/rewards/AutoFightPanel.h"
#include "meta/rewards/RewardAnimator.h"
#include "meta/survival/SurvivalAdButton.h"
#include "meta/survival/SurvivalContinueButton.h"
#include "widgets/BaseView.h"

namespace meta {

// What follows a survival run: what it has earned, a new record, and the next run.
class SurvivalEndController : public widgets::BaseView {
public:
    // Over the field. One thing comes after the other, and the buttons when the stars have flown.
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
    // The back key leaves, once that can be seen.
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
