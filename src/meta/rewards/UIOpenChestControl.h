#pragma once

#include <memory>

#include "meta/rewards/ChestCardView.h"
#include "meta/rewards/ChestProcessingMediator.h"
#include "meta/rewards/ChestSummary.h"
#include "meta/rewards/OpenChestCardsEffect.h"
#include "meta/rewards/OpenChestRect.h"
#include "meta/rewards/OpenNextButton.h"
#include "meta/rewards/UIChestKey.h"
#include "meta/tutorial/TutorialUIOpenChestControl.h"
#include "net/shell/IRewardScreens.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// The screen that opens a chest. A tap reveals the next card or the summary, as soon as the animation enables
// taps. If an error occurs, the screen closes, and the player gets the contents all the same.
class UIOpenChestControl : public ui::UIControl {
public:
    // Raised when any screen of this type begins to close.
    static inline engine::Event<UIOpenChestControl&> StaticEventClose;
    engine::Event<> EventClose;
    engine::Event<> EventHidden;
    // Raised when there is nothing left to tap but the close button.
    engine::Event<> EventFinished;

    // How the player can pay for another chest after this one.
    net::OpenNextEnum OpenNext = net::OpenNextEnum::None;

    // The close button, and its visible part.
    engine::Ref<ui::UIButton> closeButton;
    engine::Ref<engine::RectTransform> goImageCloseButton;

    // Opens a chest that the server has already sent.
    static void Open(const net::Chest& chest);

    // Called before the screen is shown.
    void Create();
    void ProcessReward(const net::Chest& chest);
    // Shows cards that don't come from a chest.
    void ProcessReward(std::vector<ChestCard> cards);
    // Opens a chest of a paid pack. Without cards, only the summary is shown.
    void ProcessOffer(const net::Chest& chest);
    // Requests the next chest of a paid pack.
    void ProcessOffer();
    // Claims a chest without showing it. Used when the screen fails.
    static void TakeUnseen(const net::Chest& chest);

    // Whether the chest was won in a survival run.
    bool IsSurvivalChest() const { return isSurvivalChest; }
    bool IsClickEnabled() const { return clickEnabled; }

    void OnClick();
    void UIClickSkip();
    void UIClickOpenNext();
    void UIClickClose();

    // ---- Called by the mediator.

    // Runs a step that may fail, for example because the template lacks an object.
    void Try(base::FunctionRef<void()> step);
    void SetNextCardState(const ChestCard& card, bool isFirst);
    void SetFastCardState(const ChestCard& card);
    // Shows the new hero, if the current cards were the last ones needed to get him. Returns whether it did.
    bool CelebrateNewHero();
    void OpenShort();
    void SetFinalAnimationState(const net::Chest& chest, const std::vector<ChestCard>& cards, bool isSkipped);
    void SetOpenNextStarsFinalState();
    void SetOpenNextADFinalState();
    void SetOpenNextSurvivalFinalState();
    void SetOpenNextGemsFinalState(const net::ChestInfo& info);
    void SetCloseFinalState();
    void UpdateCardsLeft(int32_t count) { chestRect->UpdateCardsLeft(count); }
    void HideSkipButton() { skipButton->GetSceneObject().SetActive(false); }
    void MakeAllFinishActions(const net::Chest* chest);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

protected:
    void OnShow(bool animated) override;
    void OnHide(bool animated) override;
    void OnHideComplete(bool animated) override;

private:
    // ---- Called by the animation.

    void ClickEnable() { clickEnabled = true; }
    void ClickDisable() { clickEnabled = false; }
    void RunCardsEffect();
    void MakeRightCardNormal();
    void DeferredClick(int seconds);
    // Explains the cards during the tutorial. Taps are ignored until the text is complete.
    void ShowTutorialMessage();

    // Takes the back key, so that nothing below the chest receives it.
    void HandleBackKey();
    void SetAppearState();
    void HideWaysOut();
    void ShowKeys();
    void ShowOpenNext(OpenNextButton::Look look, const std::string& price);
    void StartCardsEffect(const ChestCard& card);
    void ClearCardsEffect();
    void AnimateProgress();
    void SoundFlyCard() { PlayCardSound(clipFlyCard, lastTimeFlyCard); }
    void SoundFlyCardEnd() { PlayCardSound(clipFlyCardEnd, lastTimeFlyCardEnd); }
    void PlayCardSound(const engine::Ref<foundation::ClipPreset>& clip, double& last) const;

    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::SceneObject> hitRectMissClick;
    engine::Ref<ui::UIButton> skipButton;
    engine::Ref<OpenNextButton> openNextButton;
    engine::Ref<ui::UITween> buttonCloseArrowTween;
    engine::Ref<engine::Text> offerCountText;
    engine::Ref<OpenChestRect> chestRect;
    engine::Ref<ChestCardView> card;
    engine::Ref<OpenChestCardsEffect> cardsEffectPrefab;
    engine::Ref<engine::RectTransform> cardsEffectPlace;
    engine::Ref<ChestSummary> summary;
    engine::Ref<UIChestKey> key;
    engine::Ref<engine::SceneObject> tutorialObject;
    engine::Ref<ui::UIControl> tutorialMessage;
    engine::Ref<foundation::ClipPreset> clipFlyCard, clipFlyCardEnd;

    std::unique_ptr<ChestProcessingMediator> mediator;
    engine::Ref<TutorialUIOpenChestControl> tutorial;
    bool isSurvivalChest = false;
    bool clickEnabled = false;
    bool hasFailed = false;
    engine::Tween deferredClick;
    engine::Ref<OpenChestCardsEffect> cardsEffect;
    int32_t animatedCardsCount = 0;
    double lastTimeFlyCard = 0, lastTimeFlyCardEnd = 0;

    ENGINE_CLASS(UIOpenChestControl, (ui::UIControl),
                 (closeButton, goImageCloseButton, animator, hitRectMissClick, skipButton, openNextButton,
                  buttonCloseArrowTween, offerCountText, chestRect, card, cardsEffectPrefab, cardsEffectPlace,
                  summary, key, tutorialObject, tutorialMessage, clipFlyCard, clipFlyCardEnd, OnClick,
                  UIClickSkip, UIClickOpenNext, UIClickClose, ClickEnable, ClickDisable, RunCardsEffect,
                  MakeRightCardNormal, DeferredClick, ShowTutorialMessage, SoundFlyCard))
};

}  // namespace meta
