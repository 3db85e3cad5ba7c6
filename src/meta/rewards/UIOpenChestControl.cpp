/*
 * Plays the opening of a chest on a full screen. Open() shows the screen, Create() builds the
 * mediator that the other methods rely on, and ProcessReward() hands it the contents and starts
 * the appear animation. From then on taps go to the mediator, which calls back to show a card, the
 * summary or the buttons at the end, while the animation switches taps on and off. Steps that may
 * fail run inside Try(), which claims the contents unseen if the screen breaks.
 */
#include "meta/rewards/UIOpenChestControl.h"

#include <fmt/format.h>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "foundation/formatting/Terms.h"
#include "meta/tutorial/TutorialMessage.h"
#include "net/account/Account.h"
#include "net/chests/ChestKeysManager.h"
#include "net/chests/ChestsManager.h"
#include "net/requests/ChestRequests.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/controls/BubbleBase.h"
#include "ui/controls/KeyController.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/rewards/UIFlyingRewardBase.h"
#include "widgets/hints/HintBase.h"

using foundation::SoundManager;
using ui::KeyController;

namespace meta {

ENGINE_TYPE(UIOpenChestControl);

namespace {

const int NEW_HERO_EVENT = engine::GetNameId("newHeroEvent");

}  // namespace

// ---- Opening and closing.

void UIOpenChestControl::Open(const net::Chest& chest) {
    const auto create = [](UIOpenChestControl& screen) { screen.Create(); };
    auto* const screen =
        ui::UIControlStack::GetActive()->Show<UIOpenChestControl>(ui::DialogMode::Fullscreen, create);
    // Without a screen the chest is still claimed, so the player loses nothing.
    screen ? screen->ProcessReward(chest) : TakeUnseen(chest);
}

void UIOpenChestControl::Create() {
    ui::UIFlyingRewardBase::ClearAllFXs();
    widgets::HintBase::Clear();
    ui::BubbleBase::Clear();
    // Reset the speed, because the battle below may have been running faster.
    engine::Engine::Get().time.scale = 1;
    mediator = std::make_unique<ChestProcessingMediator>(*this);
    tutorial = TutorialUIOpenChestControl::Create(*this);
}

void UIOpenChestControl::OnShow(bool animated) {
    UIControl::OnShow(animated);
    HideWaysOut();
    HideSkipButton();
    animator->Play("Wait");
    if (auto* const sounds = SoundManager::GetInstance()) sounds->PlayChestMusic();
}

// Starts the menu music here, because the screen always hides, even if there was no chest to open.
void UIOpenChestControl::OnHide(bool animated) {
    UIControl::OnHide(animated);
    if (tutorial) {
        tutorial->HideHand();
        tutorial->HideBack(true);
    }
    if (auto* const sounds = SoundManager::GetInstance()) sounds->PlayMenuMusic();
}

void UIOpenChestControl::OnHideComplete(bool animated) {
    // Rewards that MakeAllFinishActions() held back are released only now, when the screen has
    // completely hidden, and before the listeners of EventHidden go on.
    summary->FlyRewards();
    EventHidden();
    UIControl::OnHideComplete(animated);
}

// Undoes the end of the previous chest, because one screen can play several in a row. The
// miss-click area is switched on here and off again in SetFinalAnimationState().
void UIOpenChestControl::HideWaysOut() {
    closeButton->GetSceneObject().SetActive(false);
    openNextButton->GetSceneObject().SetActive(false);
    buttonCloseArrowTween->Hide(false);
    key->GetSceneObject().SetActive(false);
    hitRectMissClick->SetActive(true);
}

void UIOpenChestControl::OnEnabled() {
    UIControl::OnEnabled();
    KeyController::RegisterHandlerWithPriority<&UIOpenChestControl::HandleBackKey>(
        KeyController::escape, this, KeyController::MAX_PRIORITY);
}

void UIOpenChestControl::OnDisabled() {
    KeyController::UnregisterHandlerWithPriority<&UIOpenChestControl::HandleBackKey>(
        KeyController::escape, this, KeyController::MAX_PRIORITY);
    summary->Complete();
    UIControl::OnDisabled();
}

void UIOpenChestControl::OnDestroyed() {
    if (tutorial) engine::Destroy(&tutorial->GetSceneObject());
    EventClose.Clear();
    UIControl::OnDestroyed();
}

void UIOpenChestControl::ProcessReward(const net::Chest& chest) {
    Try([&] {
        isSurvivalChest = chest.from == "Survival";
        mediator->MediateProcessReward(chest);
        // A chest of a pack shows its place in it: the second of three gives "2/3". A single
        // chest, or one without a group, hides the counter's parent and so the whole counter.
        const bool isInGroup = chest.group && chest.group->total > 1;
        offerCountText->GetSceneObject().GetParent()->SetActive(isInGroup);
        if (isInGroup)
            offerCountText->SetText(fmt::format("{}/{}", chest.group->current, chest.group->total));
        chestRect->GetSceneObject().SetActive(true);
        chestRect->ProcessReward(chest.type);
        SetAppearState();
    });
}

void UIOpenChestControl::ProcessReward(std::vector<ChestCard> cards) {
    Try([&] {
        mediator->MediateProcessReward(std::move(cards));
        SetAppearState();
    });
}

void UIOpenChestControl::ProcessOffer(const net::Chest& chest) {
    Try([&] { mediator->MediateProcessOffer(chest); });
}

void UIOpenChestControl::ProcessOffer() {
    HideWaysOut();
    mediator->MediateProcessOffer();
}

// Claims the chest and then the one that the reply names as next, one request after the other,
// until there is none. The callback has no owner, because there may be no screen to tie it to.
void UIOpenChestControl::TakeUnseen(const net::Chest& chest) {
    net::ServerRequest::CompleteChest(chest, {nullptr, [](const net::Chest* next) {
                                                  if (next) TakeUnseen(*next);
                                              }});
}

// If the step fails, raises the close events, because callers wait for them.
void UIOpenChestControl::Try(base::FunctionRef<void()> step) {
    // Copied first, because a failed Attempt() removes this screen, and OnDestroyed() clears
    // EventClose.
    const engine::Event<> closed = EventClose, hidden = EventHidden;
    // Ends here on success, and on each failure after the first, so that this method claims the
    // contents and raises the events at most once.
    if (ui::UIControlStack::Attempt(*this, step) || std::exchange(hasFailed, true)) return;
    mediator->TakeUnseen();
    if (auto* const sounds = SoundManager::GetInstance()) sounds->PlayMenuMusic();
    closed();
    StaticEventClose(*this);
    hidden();
}

// Brings the screen back to its start for the next contents. The summary is completed before it is
// cleared, and the animator restarts so that nothing of the last chest carries over into "Appear".
void UIOpenChestControl::SetAppearState() {
    summary->Complete();
    summary->Clear();
    HideWaysOut();
    skipButton->GetSceneObject().SetActive(net::ChestsManager::IsFastButtonOnOpenChestEnabled());
    animator->Restart();
    animator->Play("Appear");
    chestRect->PlayAppearAnimation();
}

// ---- Taps.

void UIOpenChestControl::OnClick() {
    // A tap cancels the pending automatic click even while taps are disabled, so one tap and the
    // timer don't both reveal something.
    deferredClick.Kill();
    if (!clickEnabled) return;
    Try([this] {
        ClearCardsEffect();
        tutorialObject->SetActive(false);
        mediator->OnClickProcessing();
    });
}

// Unlike OnClick(), this doesn't ask whether taps are enabled, so a running animation can be
// skipped.
void UIOpenChestControl::UIClickSkip() {
    deferredClick.Kill();
    ClearCardsEffect();
    Try([this] { mediator->OnClickSkipProcessing(); });
}

void UIOpenChestControl::UIClickOpenNext() { mediator->OnClickOpenNextProcessing(); }

void UIOpenChestControl::UIClickClose() {
    ClearCardsEffect();
    Try([this] { mediator->OnClickCloseProcessing(); });
}

void UIOpenChestControl::HandleBackKey() {
    // The key closes the screen only when a visible button would do so too: the close button, or
    // the arrow that comes with the button for the next chest.
    const bool canClose =
        closeButton->GetSceneObject().IsActive() || buttonCloseArrowTween->IsActiveAndNotHidding();
    if (canClose && IsFocus() && !IsHidden() && !net::TutorialManager::IsTutorialActive()) UIClickClose();
}

void UIOpenChestControl::DeferredClick(int seconds) {
    // At most one timer is pending, because a new one replaces the old one. When it fires,
    // OnClick() still ignores it if taps are disabled at that moment.
    deferredClick.Kill();
    deferredClick = engine::CallLater(this, static_cast<float>(seconds), [this] { OnClick(); });
}

void UIOpenChestControl::ShowTutorialMessage() {
    if (!net::TutorialManager::IsTutorialActive()) return;
    tutorialObject->SetActive(true);
    auto* const typed = tutorialMessage->GetSceneObject().FindComponent<TutorialMessage>();
    tutorialMessage->Show();
    if (!typed) return;
    ClickDisable();
    typed->AllAnimationsHaveCompleted.Add(this, [this](TutorialMessage&) { ClickEnable(); });
}

// ---- Cards.

void UIOpenChestControl::SetNextCardState(const ChestCard& next, bool isFirst) {
    ClickDisable();
    ClearCardsEffect();
    if (isFirst) chestRect->PlayOpenAnimation();
    animator->Play(card->Show(next));
    // Only hero cards without shouldBeUnlocked get the flying effect. For the others the variable
    // is set to false, so a value left by an earlier card can't trigger "NewHero".
    const bool isCounted = next.type == ChestCard::CardType::Hero && !next.shouldBeUnlocked;
    animator->Set(NEW_HERO_EVENT, isCounted && next.MakesHeroNew());
    if (isCounted) StartCardsEffect(next);
}

void UIOpenChestControl::SetFastCardState(const ChestCard& next) {
    ClickDisable();
    ClearCardsEffect();
    animator->Play(card->ShowFast(next));
}

bool UIOpenChestControl::CelebrateNewHero() {
    // Celebrates only from the "Push" state, so a call made when "NewHero" is already playing
    // returns false, and the chest can go on.
    if (animator->Get(NEW_HERO_EVENT) == 0 || animator->GetState().name != "Push") return false;
    animator->Play("NewHero");
    return true;
}

void UIOpenChestControl::OpenShort() {
    animator->Play("OpenChestShort");
    chestRect->PlayOpenAnimation();
}

void UIOpenChestControl::MakeRightCardNormal() {
    if (const auto& shown = mediator->CurrentCard()) card->MakeRightCardNormal(*shown);
}

// ---- The cards that fly to the hero.

void UIOpenChestControl::StartCardsEffect(const ChestCard& next) {
    // The count starts anew with each effect: for three cards, AnimateProgress() passes on 1, 2
    // and 3 as they land.
    animatedCardsCount = 0;
    cardsEffect = &engine::Instantiate(cardsEffectPrefab.Get(), cardsEffectPlace);
    cardsEffect->GetSceneObject().SetActive(true);
    cardsEffect->Init(next.count, {this, [this] { AnimateProgress(); }}, {this, [this] { SoundFlyCard(); }},
                      card->GetProgressIcon());
}

void UIOpenChestControl::RunCardsEffect() {
    // Cards that don't count have no effect, so the animation may call this in vain.
    if (cardsEffect) cardsEffect->Play();
}

void UIOpenChestControl::AnimateProgress() {
    card->AnimateProgress(*mediator->CurrentCard(), ++animatedCardsCount);
    SoundFlyCardEnd();
}

void UIOpenChestControl::ClearCardsEffect() {
    if (cardsEffect) {
        // Deactivate the effect now, or a card that lands in this frame would count for the next hero.
        cardsEffect->GetSceneObject().SetActive(false);
        engine::Destroy(&cardsEffect->GetSceneObject());
    }
    cardsEffect = nullptr;
}

void UIOpenChestControl::PlayCardSound(const engine::Ref<foundation::ClipPreset>& clip, double& last) const {
    constexpr double FLY_CARD_TIME_DELTA = 0.08;
    const double now = engine::Engine::Get().time.realSeconds;
    // Drops sounds that follow the last played one too closely. If cards land at 10.00, 10.05 and
    // 10.09 seconds, the second is silent, but the third sounds, because the gap is measured from
    // 10.00. The two clips have separate times, so they don't silence each other.
    if (now - last < FLY_CARD_TIME_DELTA) return;
    last = now;
    Play(clip);
}

// ---- The summary.

void UIOpenChestControl::SetFinalAnimationState(const net::Chest& chest, const std::vector<ChestCard>& cards,
                                                bool isSkipped) {
    hitRectMissClick->SetActive(false);
    HideSkipButton();
    animator->Play("Final");
    chestRect->GetSceneObject().SetActive(false);
    summary->Show(chest, cards, isSkipped);
    mediator->CompleteChestProcessing();
}

void UIOpenChestControl::SetOpenNextStarsFinalState() {
    const net::Account& account = *net::Account::Instance;
    ShowOpenNext(OpenNextButton::Look::Stars, fmt::format("{}/{}", account.starsController.Real(),
                                                          account.chestsManager->StarChestPrice()));
    ShowKeys();
}

void UIOpenChestControl::SetOpenNextADFinalState() { ShowOpenNext(OpenNextButton::Look::Ad, ""); }

void UIOpenChestControl::SetOpenNextSurvivalFinalState() {
    ShowOpenNext(OpenNextButton::Look::Earned, foundation::Terms::Say("BUTTON/OPEN"));
}

void UIOpenChestControl::SetOpenNextGemsFinalState(const net::ChestInfo& info) {
    ShowOpenNext(OpenNextButton::Look::Gems, std::to_string(info.Price.Value));
}

void UIOpenChestControl::ShowOpenNext(OpenNextButton::Look look, const std::string& price) {
    openNextButton->Show(look, price);
    buttonCloseArrowTween->Show(true);
}

void UIOpenChestControl::SetCloseFinalState() {
    closeButton->GetSceneObject().SetActive(true);
    // This end bypasses SetOpenNextStarsFinalState(), so the keys have to be shown here too.
    if (OpenNext == net::OpenNextEnum::Stars) ShowKeys();
    EventFinished();
}

// Shows the player's keys, if chests cost any.
void UIOpenChestControl::ShowKeys() {
    // A maximum of zero still shows them; only a negative one hides them.
    key->GetSceneObject().SetActive(net::Account::Instance->chestKeysManager->maxKeys >= 0);
}

void UIOpenChestControl::MakeAllFinishActions(const net::Chest* chest) {
    // Has to happen before the screen hides, because OnHideComplete() lets the rewards fly. With
    // null there is nothing to hold back.
    if (chest) summary->HoldBackRewards(*chest);
    Hide();
    // Catch errors of handlers, otherwise Try() would remove this screen and raise the events again.
    EventClose.RaiseGuarded();
    StaticEventClose.RaiseGuarded(*this);
}

}  // namespace meta
