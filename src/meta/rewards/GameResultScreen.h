#pragma once

#include "battle_host/shell/BattleResult.h"
#include "engine/text/Text.h"
#include "meta/clans/boss/ClanBossWidgets.h"
#include "meta/rewards/AutoFightPanel.h"
#include "meta/rewards/RewardAnimator.h"
#include "meta/tutorial/TutorialMenuBase.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace ui {
class IChestPanel;
class StarToChestAnimator;
}  // namespace ui

namespace meta {

// What follows a battle for a tower, a bonus level or the clan's boss: its stars, what it brings, and the
// ways on. New stars fly into the chest; what else it brings flies when the player leaves.
class GameResultScreen : public ui::UIControl {
public:
    using Data = battle_host::BattleResult;

    // Over the field. It is there at once, so that nothing gets in its way, and is seen when the last blow
    // has been seen.
    static void Open(const Data& result);

    // Before it is shown.
    virtual void Initialize(const Data& result);

    virtual void UIRestartClick();
    virtual void UIReturnToMapClick();
    // The battle's gold once more, for an advertisement.
    void UIShowADClick();
    // The clan's boss again: for a ticket or gems, or for an advertisement.
    void UIFightBossClick();
    void UIBossAdClick();
    // How others have won here.
    void UIClickTips();

    // Leads on from this result.
    ui::UIButton& GetContinueButtonForTutor() const;
    ui::UIButton& TipsButton() const { return *tipsButton; }
    // None after a lost battle, and once the rewards fly.
    RewardAnimator* GetRewardAnimator() const { return rewardAnimator.Get(); }
    // Raised once: the stars have landed, and the buttons are there.
    engine::Event<> ForTutorialStarsAnimateFinishedEvent;

    void OnFocusChanged(bool isActiveFocus) override;
    void OnDestroyed() override;

protected:
    void OnShow(bool animated) override;

private:
    struct NewStar {
        int index;
        // It counts in the chest once it has landed there, or when it can't any more.
        widgets::OnceForSure arrive;
    };

    bool IsWon() const { return data.isPVP ? data.stars > 0 : data.isWin; }
    std::string Describe() const;
    void HoldRewards();
    // It leads on, once the player sees how.
    void HandleBackKey();

    void CreateSequenceAnimation(bool isAnimation);
    void AppendStars(const engine::Sequence& steps);
    engine::Sequence CreateStar(ui::IChestPanel& panel, const NewStar& newStar);
    void OnSequenceKilled();
    void IntroduceRewards();
    bool HasAd() const;
    void ShowButton(ui::UIButton& button, bool isAnimation);
    void CreateHintAboutTips();

    // Duels and fights against the clan's boss may follow each other without a touch.
    bool HasNextFight() const;
    void BeginNextFight();
    void BeginNextClanBossFight();
    // Says so when his time is over.
    bool MayFightBoss() const;
    void LeaveFor(void (*fight)());

    bool MayRewardsFly() const;
    void TakeAdReward();
    void DestroyRewards();

    Data data;
    engine::Ref<RewardAnimator> rewardAnimator;
    std::vector<NewStar> newStars;
    std::vector<engine::Ref<ui::StarToChestAnimator>> flyingStars;
    engine::Tween sequence;
    engine::Ref<TutorialMenuBase> tutorial, hintTipsEndController;

    engine::Ref<engine::SceneObject> winController3D, defeatController3D, backgroundDefeat;
    engine::Ref<engine::Text> titleText, descriptionText;
    std::vector<engine::Ref<engine::SceneObject>> starsOn;
    // The first three lead on: without stars, with all three, and with less.
    engine::Ref<ui::UIButton> exitButton, greatButton, continueButton, restartButton, adButton, tipsButton;
    engine::Ref<engine::Text> rewardADPriceElement;
    // Only after a fight against the clan's boss.
    engine::Ref<ui::UIButton> bossButton;
    engine::Ref<ClanBossAdButton> bossAdButton;
    engine::Ref<AutoFightPanel> autoFightPanel;

    ENGINE_CLASS(GameResultScreen, (ui::UIControl),
                 (winController3D, defeatController3D, backgroundDefeat, titleText, descriptionText, starsOn,
                  exitButton, greatButton, continueButton, restartButton, adButton, tipsButton,
                  rewardADPriceElement, autoFightPanel, UIRestartClick, UIReturnToMapClick, UIShowADClick,
                  UIClickTips, bossButton, bossAdButton, UIFightBossClick, UIBossAdClick))
};

}  // namespace meta
