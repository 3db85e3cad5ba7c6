/*
 * Shows the result of a battle and leads the player out of it. Open() fills the screen while it is
 * hidden and shows it after a delay. OnShow() then plays one sequence that lets stars fly,
 * introduces the rewards and brings up the buttons. New stars and rewards are held back from the
 * account's counters until they land. Each way out must either destroy rewardAnimator or hand it
 * on, since it is created on the canvas and not as a part of this screen.
 */
#include "meta/rewards/GameResultScreen.h"

#include <fmt/format.h>

#include "battle_ui/replays/TipsDialogNew.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/StoredValues.h"
#include "meta/clans/boss/BossBattles.h"
#include "meta/clans/boss/ClanBossScreen.h"
#include "meta/duels/DuelBattles.h"
#include "meta/rewards/LeaveBattle.h"
#include "meta/store/BuyDialogs.h"
#include "meta/tutorial/HintTipsEndController.h"
#include "meta/tutorial/TutorialEndController.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/ads/AdsBonuses.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/campaign/BonusesManager.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/link/TCPConnection.h"
#include "net/requests/BattleRequests.h"
#include "net/shell/IRewardedAds.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/KeyController.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/TweenExtensions.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/rewards/IChestPanel.h"
#include "ui/rewards/StarToChestAnimator.h"
#include "widgets/hints/HintBase.h"
#include "widgets/rewards/ResourcePanel.h"

using foundation::IGamePlayer;
using foundation::ObjectExtensions::Find;
using foundation::ObjectExtensions::Get;
using net::Account;

namespace meta {

ENGINE_TYPE(GameResultScreen);

namespace {

std::string TellLosses(int32_t count) {
    return fmt::format("{}: {}", foundation::Terms::Say("RESULT/HEROES_LOST"), count);
}

}  // namespace

// Falls back to Leave() both when the screen can't be created and when showing it fails, so the
// player isn't stuck in a finished battle.
void GameResultScreen::Open(const Data& result) {
    constexpr float lastBlow = 1;
    // A fight against the clan boss can bring rewards even when it is lost, so it also gets the
    // panel and the template with rewards.
    const bool hasRewards = result.isWin || result.isClanBossReward;
    const auto mode = hasRewards ? ui::DialogMode::FullscreenTransparentWithPanel
                                 : ui::DialogMode::FullscreenTransparentCustom;
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    const auto fill = [&](GameResultScreen& screen) {
        // The lock delays the celebration of a new level until this screen has closed.
        stack.LockInterfaceAuto(screen);
        // Hidden while it is filled. The delayed call below makes it appear one second later, when
        // the last blow has been seen.
        screen.SetActive(false);
        screen.Initialize(result);
    };
    const char* const usual = hasRewards ? "GameResultScreen" : "GameResultScreenLost";
    auto* const screen = stack.Fill<GameResultScreen>(mode, fill, result.isPVP ? "PvPResultScreen" : usual);
    if (!screen) return Leave(result);
    // Captures the screen but not result, which is a reference and may no longer be valid when the
    // delay is over. The screen has its own copy in data.
    const auto show = [screen, hasRewards] {
        const auto appear = [&] {
            if (hasRewards) widgets::ShowResourceWindow();
            screen->Show();
        };
        if (!ui::UIControlStack::Attempt(*screen, appear)) Leave(screen->data);
    };
    engine::CallLater(screen, lastBlow, show, true);
}

// ---- The contents.

void GameResultScreen::Initialize(const Data& result) {
    // Has to come first: the choice of the button just below already reads data.
    data = result;
    // Throws if the template lacks the button. Otherwise the player couldn't leave the battle.
    GetContinueButtonForTutor();
    // Handle the back key before the screen is shown, otherwise it would leave the battle without a result.
    ui::KeyController::RegisterHandlerWithPriority<&GameResultScreen::HandleBackKey>(
        ui::KeyController::escape, this, ui::KeyController::MAX_PRIORITY);
    backgroundDefeat->SetActive(!data.isWin);
    winController3D->SetActive(IsWon());
    defeatController3D->SetActive(!IsWon());
    titleText->SetText(data.isWin ? Get<IGamePlayer>()->GetGameTitle() : "");
    rewardADPriceElement->SetText(fmt::format("+{} <sprite name=Gold>", data.rewardAD.Gold));
    const std::string description = Describe();
    descriptionText->SetText(description);
    descriptionText->GetSceneObject().SetActive(!description.empty());
    // With 2 stars, the indices 0 and 1 are lit and index 2 stays off.
    if (data.isWin)
        for (size_t i = 0; i < starsOn.size(); ++i) starsOn[i]->SetActive(static_cast<int>(i) < data.stars);
    // Without an account there is no lesson and nothing to hold back. OnShow() then offers only
    // exitButton.
    if (!Account::Instance) return;
    if (data.isWin) tutorial = TutorialEndController::Create(*this);
    HoldRewards();
}

std::string GameResultScreen::Describe() const {
    // A boss fight that is won without losses gets the time-out text. In other boss fights the
    // losses are told, even if their number is 0.
    if (data.isClanBossReward)
        return data.isWin && data.heroDeathCount == 0
                   ? engine::Engine::Get().localization.Translate("RESULT/TIME_OUT").value_or("")
                   : TellLosses(data.heroDeathCount);
    if (!data.isWin || data.isBonus) return {};
    std::string text;
    // Tests whether a percentage is present, not whether it is above zero, so 0% is told as well.
    // With losses too, the text has two lines.
    if (data.goldLeftPercent)
        text = fmt::format("{}: {}%", foundation::Terms::Say("RESULT/GOLD_SAVED"), *data.goldLeftPercent);
    if (data.heroDeathCount > 0) text += (text.empty() ? "" : "\n") + TellLosses(data.heroDeathCount);
    return text;
}

void GameResultScreen::HoldRewards() {
    if (!data.isWin && !data.isClanBossReward) return;
    const auto* const canvas = GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    rewardAnimator = &widgets::RewardItemCreator::Create(*canvas);
    rewardAnimator->Initialize(data, false, true);
    if (!data.isWin) return;
    // The new stars are the last ones: 3 stars of which 2 are new give the indices 1 and 2. The
    // max() keeps the index from going negative if more stars are rewarded than shown. Each star
    // holds back 1 from the counter until it arrives.
    for (int i = std::max(data.stars - data.reward.Stars, 0); i < data.stars; ++i)
        newStars.push_back({i, widgets::HoldBack(&Account::starsController, 1)});
}

// ---- The animation.

void GameResultScreen::OnShow(bool animated) {
    UIControl::OnShow(animated);
    if (Account::Instance)
        CreateSequenceAnimation(true);
    else
        ShowButton(*exitButton, false);
}

// Builds the steps in the order the player sees them. With isAnimation false the same steps run
// without stars and nearly without waiting, which OnSequenceKilled() uses to show the rest at
// once. Steps that may run twice therefore check what has been done already.
void GameResultScreen::CreateSequenceAnimation(bool isAnimation) {
    const engine::Sequence steps = engine::MakeSequence();
    const auto wait = [&](float seconds) {
        if (isAnimation) steps.AppendInterval(seconds);
    };
    const auto show = [&](const engine::Ref<ui::UIButton>& button) {
        steps.AppendCallback(button.Get(), [this, button, isAnimation] { ShowButton(*button, isAnimation); });
    };
    // The stars are placed at absolute times, so they go in before the other steps are appended.
    if (isAnimation) AppendStars(steps);
    wait(newStars.empty() && !data.isClanBossReward ? 1 : 0.5f);
    // On the second pass the rewards may be visible already, and they shouldn't be introduced
    // again.
    if (rewardAnimator && !rewardAnimator->IsIntroduced()) {
        steps.AppendCallback(this, [this] { IntroduceRewards(); });
        wait(0.3f);
    }
    if (HasNextFight())
        steps.AppendCallback(this, [this] {
            // Asks for the focus again, because another dialog may have opened since the step was
            // added.
            if (IsFocus()) autoFightPanel->Begin({this, [this] { BeginNextFight(); }});
        });
    if (HasAd()) {
        show(adButton);
        wait(0.6f);
    }
    if (data.isClanBossReward && MayRewardsFly()) {
        show(bossButton);
        steps.AppendCallback(this, [this, isAnimation] { bossAdButton->UpdateAdButton(isAnimation); });
        wait(0.3f);
    }
    steps.AppendCallback(this, [this, isAnimation] {
        // The button is chosen when the call runs, not when the sequence is built.
        const auto showReturn = [this, isAnimation] { ShowButton(GetContinueButtonForTutor(), isAnimation); };
        engine::CallLater(this, 0.15f, showReturn, true);
    });
    // Not skipped without animation, unlike the other waits: it covers the 0.15 s of the delayed
    // call above, so that the sequence doesn't complete before the button is due.
    steps.AppendInterval(0.15f);
    // Restarting makes sense only while there are stars left to win. Bonus battles and boss fights
    // don't offer it.
    if (data.stars < 3 && !data.isBonus && !data.isClanBossReward) {
        wait(0.15f);
        show(restartButton);
        // Center the restart button if there is no tipsButton beside it. Only battles at towers have one.
        if (data.isPVP || Get<IGamePlayer>()->GetGameType() != battle::GameType::campaign) {
            engine::RectTransform& place = restartButton->GetRect();
            place.SetAnchoredPosition({0, place.GetAnchoredPosition().y});
        } else {
            wait(0.15f);
            show(tipsButton);
            // No new star was won, so the player may need a pointer to the replays.
            if (data.reward.Stars == 0) {
                wait(0.25f);
                steps.AppendCallback(this, [this] { CreateHintAboutTips(); });
            }
        }
    }
    // The event is taken out before it is called, so it fires once even if a second sequence
    // completes after the first.
    steps.OnComplete(this, [this] {
        sequence = {};
        std::exchange(ForTutorialStarsAnimateFinishedEvent, {})();
    });
    sequence = steps;
}

// Each star flies off when the animation in the template has made it visible.
void GameResultScreen::AppendStars(const engine::Sequence& steps) {
    // Without a chest panel there is nothing to fly to, and the sequence goes on without stars.
    const auto panel = Find<ui::IChestPanel>();
    if (!panel) return;
    for (const NewStar& star : newStars) {
        // Matches the pace of the template's animation: the star with index 2 starts at 0.8 + 2 *
        // 0.224 = 1.248 s.
        const float start = 0.8f + 0.224f * static_cast<float>(star.index);
        steps.Insert(start, CreateStar(*panel, star));
    }
}

engine::Sequence GameResultScreen::CreateStar(ui::IChestPanel& panel, const NewStar& newStar) {
    const auto* original =
        engine::Engine::Get().resources.Load<ui::StarToChestAnimator>("StarToChestAnimator");
    ui::StarToChestAnimator& star = engine::Instantiate(original, &panel.GetOver3D());
    // Remembered so that OnDestroyed() can remove stars that are still in the air.
    flyingStars.emplace_back(&star);
    star.GetTransform().SetLocalScale({1, 1, 0.1f});
    star.unitSphereCoeff = 350;
    star.starSize = glm::vec3(3);
    star.starSize2 = glm::vec3(2);
    star.SequenceKilledEvent.Set<&GameResultScreen::OnSequenceKilled>(this);
    // Has no tie to this screen. The panel is looked up again on landing because it may be gone by
    // then, and arrive() releases the held star either way.
    star.eventEnd.Set(nullptr, [arrive = newStar.arrive] {
        if (const auto present = Find<ui::IChestPanel>()) present->PlayStarAppearAnimation();
        arrive();
    });
    // The star starts where its lit counterpart stands on this screen, converted to a place in the
    // panel's 3D layer.
    const glm::vec2 start =
        ui::RectTransformExtension::GetScreenPosition(starsOn[newStar.index]->GetTransform());
    return star.CreateSequence(panel.FindPlaceOver3D(start), ui::IChestPanel::FollowStarPoint(),
                               newStar.index);
}

// Called when all flying rewards are removed: ends the animation, and shows everything else immediately.
void GameResultScreen::OnSequenceKilled() {
    // Cleared before Complete(), so a nested call finds no active sequence and returns instead of
    // building the steps again.
    const engine::Tween running = std::exchange(sequence, {});
    if (!running.IsActive()) return;
    running.Complete();
    CreateSequenceAnimation(false);
}

void GameResultScreen::IntroduceRewards() {
    if (rewardAnimator) rewardAnimator->AnimateIntroduce(true, true, widgets::TypeStartAnimation::ScaleFade);
}

bool GameResultScreen::HasAd() const {
    // The advertisement is offered only after an ordinary win with a bonus to give, outside the
    // tutorial, and when one is ready at this moment.
    const auto ads = Find<net::IRewardedAds>();
    return data.isWin && !data.isClanBossReward && !data.isPVP && !data.rewardAD.IsEmpty() &&
           !net::TutorialManager::IsTutorialActive() && ads && ads->IsReady();
}

// Behind another dialog the button appears without animation.
void GameResultScreen::ShowButton(ui::UIButton& button, bool isAnimation) {
    ui::TweenShow(button, isAnimation && IsFocus(), true);
}

// If the player has won no new star, points to the replays of other players, at most three times.
void GameResultScreen::CreateHintAboutTips() {
    constexpr int most = 3;
    constexpr auto key = "ShowHintTips";
    engine::Preferences& preferences = foundation::GetPreferences();
    const int shown = preferences.GetInt(key);
    // Nothing is counted when the hint can't be shown, so an attempt behind another dialog doesn't
    // use up one of the three times.
    if (hintTipsEndController || !IsFocus() || shown >= most || net::TutorialManager::IsTutorialActive() ||
        Get<IGamePlayer>()->GetGameType() != battle::GameType::campaign)
        return;
    preferences.SetInt(key, shown + 1);
    // Mark the button's own bubble as seen, because it says the same as this hint.
    if (!Account::Instance->IsHint(Account::Hint::Tips)) Account::Instance->SetHint(Account::Hint::Tips);
    hintTipsEndController = &HintTipsEndController::Create(*this);
}

ui::UIButton& GameResultScreen::GetContinueButtonForTutor() const {
    // During a series of automatic duels the button is always exitButton, even after a win.
    const auto& account = Account::Instance;
    const bool isInSeries =
        data.isPVP && account && account->duelsManager->ShouldBeginNextFightAutomatically();
    // No stars give exitButton, 1 or 2 give continueButton, and 3 give greatButton. The animation,
    // the back key and the check in Initialize() all ask here, so they agree on the button.
    if (data.isClanBossReward || isInSeries || data.stars == 0) return *exitButton;
    return data.stars < 3 ? *continueButton : *greatButton;
}

// ---- Automatic fights.

void GameResultScreen::OnFocusChanged(bool isActiveFocus) {
    UIControl::OnFocusChanged(isActiveFocus);
    autoFightPanel->OnFocusChanged(isActiveFocus);
}

bool GameResultScreen::HasNextFight() const {
    const auto& account = Account::Instance;
    // Automatic fights need the focus, an account and the minimum level. Duels then ask their
    // manager, and boss fights also require that the event is still active.
    if (!IsFocus() || !account || account->profile->level < account->SpeedAutoMinLevel) return false;
    if (data.isPVP) return account->duelsManager->ShouldBeginNextFightAutomatically();
    return data.isClanBossReward && MayRewardsFly() &&
           account->clanBossEvent->ShouldBeginNextFightAutomatically();
}

void GameResultScreen::BeginNextFight() {
    // Check again: by now the last opponent may be gone, or the boss defeated.
    if ((data.isClanBossReward && !MayFightBoss()) || !HasNextFight()) return;
    if (data.isClanBossReward) return BeginNextClanBossFight();
    REPORT(DuelsBeginAutoFight);
    LeaveFor(&DuelBattles::StartNext);
}

// Without a ticket, first claims the free fight that other players get for watching an advertisement.
void GameResultScreen::BeginNextClanBossFight() {
    if (Account::Instance->clanBossEvent->Tickets > 0) return LeaveFor([] { BossBattles::Start(true); });
    // If the fight isn't granted, the player simply stays on this screen.
    net::AdsBonuses::GetAdClanBossFight({this, [this](bool isGiven) {
                                             if (isGiven) LeaveFor([] { BossBattles::Start(true); });
                                         }});
}

bool GameResultScreen::MayFightBoss() const {
    // Also true for results that have nothing to do with the boss, as MayRewardsFly() restricts
    // only boss fights.
    if (MayRewardsFly()) return true;
    ui::FlowTooltip::ShowHint("HINTS/BOSS_OVER");
    return false;
}

void GameResultScreen::UIFightBossClick() {
    if (!MayFightBoss()) return;
    const net::ClanBossEvent& boss = *Account::Instance->clanBossEvent;
    // A fight costs gems only during the cooldown and without a ticket. With one ticket left, the
    // price isn't checked and the fight starts right away.
    const bool isPaid = boss.IsPlayerFightOnCooldown() && boss.Tickets == 0;
    if (!isPaid || Account::Instance->CheckPrice(boss.ticketPrice))
        return LeaveFor([] { BossBattles::Start(false); });
    BuyGemsDialog::Show({this,
                         [this](bool canPay) {
                             if (canPay) LeaveFor([] { BossBattles::Start(false); });
                         }},
                        boss.ticketPrice);
}

void GameResultScreen::UIBossAdClick() {
    if (!MayFightBoss()) return;
    ClanBossAdButton::WatchForFight({this, [this] { LeaveFor([] { BossBattles::Start(false); }); }});
}

// Takes a plain function pointer, so the fight can't depend on this screen, which is being closed
// when it starts. The rewards are destroyed first because they wouldn't go away with the screen.
void GameResultScreen::LeaveFor(void (*fight)()) {
    autoFightPanel->Stop();
    DestroyRewards();
    Hide(false);
    fight();
}

// ---- Leaving the result.

void GameResultScreen::HandleBackKey() {
    const auto isLocked = [](const auto& lesson) { return lesson && lesson->IsLocked(); };
    const ui::UIButton& button = GetContinueButtonForTutor();
    if (IsFocus() && button.IsActive() && button.IsInteractable() && !isLocked(tutorial) &&
        !isLocked(hintTipsEndController))
        UIReturnToMapClick();
}

void GameResultScreen::CompleteBonus(const Data& result) {
    const std::string questId = Get<IGamePlayer>()->GetQuestID();
    const auto& account = Account::Instance;
    // Reports the quest only if the battle was a won bonus battle and the account still lists it.
    // Both ways back to the map call this before they leave.
    if (result.isBonus && result.isWin && account && account->bonusesManager->GetBonusByQuestID(questId))
        net::ServerRequest::CompleteBonusQuest(questId);
}

// The way out without a result screen. It takes the result as a parameter because Open() may have
// no screen to read it from.
void GameResultScreen::Leave(const Data& result) {
    CompleteBonus(result);
    Get<IGamePlayer>()->ExitGame();
}

void GameResultScreen::UIReturnToMapClick() {
    autoFightPanel->Stop();
    // Ignore further taps while the screen fades to black.
    GetSceneObject().FindComponent<engine::CanvasGroup>()->SetInteractable(false);
    CompleteBonus(data);
    // Destroying needs the pointer, so it is cleared only afterwards. The steps below then find no
    // rewards to pass on.
    if (!MayRewardsFly()) {
        DestroyRewards();
        rewardAnimator = nullptr;
    }
    // Rewards that were never introduced aren't visible yet, so they take no part in this.
    if (data.isClanBossReward && rewardAnimator && rewardAnimator->IsIntroduced())
        ClanBossScreen::TakeDamage(*rewardAnimator);
    // Hands the rewards over. The member is empty from here on, so the DestroyRewards() in
    // OnDestroyed() doesn't remove them in mid-flight.
    LeaveBattle(std::exchange(rewardAnimator, nullptr), *this);
}

// After the boss event, the rewards of its fights have no target to fly to.
bool GameResultScreen::MayRewardsFly() const {
    using enum net::ClanBossEvent::EventState;
    const auto& account = Account::Instance;
    return !data.isClanBossReward ||
           (account && account->clanBossEvent && account->clanBossEvent->State() == ACTIVE);
}

void GameResultScreen::UIRestartClick() {
    autoFightPanel->Stop();
    // Cleared before Hide(), so its listeners don't react when the screen goes away for a restart.
    BeforeDestroyEvent.Clear();
    Hide(false);
    DestroyRewards();
    // The restart waits until no commands are pending. The callback isn't bound to this screen and
    // looks up the player again, as either may be gone by then.
    net::TCPConnection::Instance->RunIfEmptyCommands({nullptr, [] {
                                                          if (const auto host = Find<IGamePlayer>())
                                                              host->Restart();
                                                      }});
}

void GameResultScreen::UIClickTips() {
    auto* const dialog = battle_ui::TipsDialogNew::CreateAndShow(Get<IGamePlayer>()->GetQuestID());
    if (!dialog) return;
    dialog->HideCompleteEvent.Add(this, [this, dialog](ui::UIControl&) {
        // Closing the dialog without success brings the player back to this result, with its
        // rewards intact.
        if (!dialog->IsSuccess()) return;
        Hide(false);
        DestroyRewards();
    });
}

void GameResultScreen::UIShowADClick() {
    if (const auto ads = Find<net::IRewardedAds>())
        ads->Show(net::AdType::QuestComplete, {}, {this, [this] { TakeAdReward(); }});
}

// Claims the gold for the advertisement, and adds it to the reward's row of gold if that is still shown.
void GameResultScreen::TakeAdReward() {
    ui::TweenHide(*adButton, false, true, false);
    // Looked up before the request, because the answer may arrive when this screen no longer
    // exists. The callback keeps only the row and adds the gold to it if it is still active.
    const engine::Ref<RewardAnimatorItem> row =
        rewardAnimator ? rewardAnimator->GetRewardItem(widgets::ItemTypeEnum::Coin) : nullptr;
    net::ServerRequest::CompleteQuestAD(
        Get<IGamePlayer>()->GetQuestID(),
        {nullptr, [row](const net::SimpleReward& reward) {
             REPORT(QuestAdReward, reward);
             if (row && row->IsActive())
                 row->Add(reward.Gold, widgets::HoldBack(&Account::goldController, reward.Gold));
         }});
}

// Does nothing once UIReturnToMapClick() has handed the rewards on.
void GameResultScreen::DestroyRewards() {
    if (rewardAnimator) engine::Destroy(&rewardAnimator->GetSceneObject());
}

// Destroys flying stars, which would stop in midair without the sequence. They count as landed.
void GameResultScreen::OnDestroyed() {
    widgets::HintBase::Clear();
    for (const auto& overlay : {tutorial, hintTipsEndController})
        if (overlay) engine::Destroy(&overlay->GetSceneObject());
    // Killed before the stars are destroyed. If their end triggers OnSequenceKilled(), it finds no
    // active sequence and doesn't rebuild the steps on a dying screen.
    sequence.Kill();
    // Stars stay in this list after they have landed, so some entries may be empty by now.
    for (const auto& star : flyingStars)
        if (star) engine::Destroy(&star->GetSceneObject());
    DestroyRewards();
    UIControl::OnDestroyed();
}

}  // namespace meta
