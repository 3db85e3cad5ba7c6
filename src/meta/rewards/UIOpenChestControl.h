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

// Opens a chest, a card with each tap, and shows at last all that was in it. The markers of its animation say
// when a tap counts.
//     auto& screen = stack.Create<UIOpenChestControl>(ui::DialogMode::Fullscreen, false);
//     screen.Create();
//     screen.Show();
//     screen.ProcessReward(chest);
class UIOpenChestControl : public ui::UIControl {
public:
    // Any of them has begun to close.
    static inline engine::Event<UIOpenChestControl&> StaticEventClose;
    engine::Event<> EventClose;
    engine::Event<> EventHidden;
    // Nothing but the way out is left to be touched.
    engine::Event<> EventFinished;

    // What its button buys after the chest.
    net::OpenNextEnum OpenNext = net::OpenNextEnum::None;

    // Where the way out is, and what is seen of it.
    engine::Ref<ui::UIButton> closeButton;
    engine::Ref<engine::RectTransform> goImageCloseButton;

    void Create();
    void ProcessReward(const net::Chest& chest);
    // Cards without a chest.
    void ProcessReward(std::vector<ChestCard> cards);
    // A paid chest without cards is shown whole at once.
    void ProcessOffer(const net::Chest& chest);
    // Opens the next chest that was paid.
    void ProcessOffer();

    // From a survival run.
    bool IsSurvivalChest() const { return isSurvivalChest; }
    bool IsClickEnabled() const { return clickEnabled; }

    void OnClick();
    void UIClickSkip();
    void UIClickOpenNext();
    void UIClickClose();

    // ---- For the mediator.

    void SetNextCardState(const ChestCard& card, bool isFirst);
    void SetFastCardState(const ChestCard& card);
    // A tap on cards that have made a hero new shows him first.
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
    // Says to a new player what the cards are. Until he can read it no tap counts.
    void ShowTutorialMessage();

    // Whatever lies below the chest hears nothing of it.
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
