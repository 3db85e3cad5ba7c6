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

// The result of a battle: its stars, its rewards, and what the player can do next. New stars fly into the
// chest immediately, other rewards when the player leaves.
class GameResultScreen : public ui::UIControl {
public:
    using Data = battle_host::BattleResult;

    // Opens the screen over the battlefield. The screen is created immediately, so that no other dialog opens
    // first, but shown only after the last blow. If that fails, the player returns to the menus.
    static void Open(const Data& result);

    // Called before the screen is shown.
    virtual void Initialize(const Data& result);

    virtual void UIRestartClick();
    virtual void UIReturnToMapClick();
    // Shows an advertisement that pays extra gold.
    void UIShowADClick();
    // UIFightBossClick() fights the boss again for a ticket or gems, UIBossAdClick() for an advertisement.
    void UIFightBossClick();
    void UIBossAdClick();
    // Shows how other players have won this battle.
    void UIClickTips();

    // The button that leaves this result.
    ui::UIButton& GetContinueButtonForTutor() const;
    ui::UIButton& TipsButton() const { return *tipsButton; }
    // Null if the battle brings no rewards, or if they already fly to their counters.
    RewardAnimator* GetRewardAnimator() const { return rewardAnimator.Get(); }
    // Raised once, when the stars have landed and all buttons are shown.
    engine::Event<> ForTutorialStarsAnimateFinishedEvent;

    void OnFocusChanged(bool isActiveFocus) override;
    void OnDestroyed() override;

protected:
    void OnShow(bool animated) override;

private:
    struct NewStar {
        int index;
        // Adds the star to the chest's counter when it has landed, or when it is destroyed earlier.
        widgets::OnceForSure arrive;
    };

    bool IsWon() const { return data.isPVP ? data.stars > 0 : data.isWin; }
    std::string Describe() const;
    void HoldRewards();
    // Leaves the result if GetContinueButtonForTutor() is already shown.
    void HandleBackKey();

    void CreateSequenceAnimation(bool isAnimation);
    void AppendStars(const engine::Sequence& steps);
    engine::Sequence CreateStar(ui::IChestPanel& panel, const NewStar& newStar);
    void OnSequenceKilled();
    void IntroduceRewards();
    bool HasAd() const;
    void ShowButton(ui::UIButton& button, bool isAnimation);
    void CreateHintAboutTips();

    // Whether the next duel or boss fight starts by itself.
    bool HasNextFight() const;
    void BeginNextFight();
    void BeginNextClanBossFight();
    // Whether the boss event is still on. If not, the player is told so.
    bool MayFightBoss() const;
    void LeaveFor(void (*fight)());

    // Tells the server if the player has won a bonus battle, which a balloon on the map offers.
    static void CompleteBonus(const Data& result);
    // Returns to the menus without showing the result.
    static void Leave(const Data& result);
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
    // exitButton leaves a result without stars, greatButton one with three, continueButton one with fewer.
    engine::Ref<ui::UIButton> exitButton, greatButton, continueButton, restartButton, adButton, tipsButton;
    engine::Ref<engine::Text> rewardADPriceElement;
    // These two are shown only after a fight against the clan boss.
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
