/*
 * Runs the clan boss screen, with its damage bar, fight button, member lists, dice and reward.
 * OnUpdateData() redraws these from the shared ClanBossEvent and picks the visible parts by its
 * state. Animations set ignoreUpdate to hold the redraw back; when they end, they clear it and
 * call UpdateData(true). After a battle, TakeDamage() saves the old progress and aims the flying
 * damage at the bar, which moves once the damage lands or is lost. Dice and reward requests first
 * pass MayAsk().
 */
#include "meta/clans/boss/ClanBossScreen.h"

#include <fmt/format.h>

#include "battle_host/GameScreens.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/clans/boss/BossBattles.h"
#include "meta/rankings/SingleBoards.h"
#include "meta/rewards/RewardAnimator.h"
#include "meta/store/BuyDialogs.h"
#include "net/account/Account.h"
#include "net/link/TCPConnection.h"
#include "net/shell/IRewardedAds.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/AndroidEscapeKeyHandler.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/ResourcePanel.h"

using foundation::ObjectExtensions::Find;
using net::Account, net::ClanBossEvent, net::IRewardedAds;

namespace meta {

ENGINE_TYPE(ClanBossScreen);

namespace {

// Also the positions of the listPages slider, whose value goes straight to SetListPage().
enum BossPage { DamagePage, RollPage };

}  // namespace

// ---- Opening.

ClanBossScreen* ClanBossScreen::FindOrMake(bool isShown) {
    // All of these are needed. Open() answers a null result with a hint, whereas TakeDamage()
    // silently does without the animation.
    const auto& account = Account::Instance;
    const auto screens = battle_host::GameScreens::Instance;
    if (!account || !account->clan || !account->clanBossEvent || !screens) return nullptr;
    ui::UIControlStack& stack = screens->MainStack();
    auto* screen = stack.GetControl<ClanBossScreen>();
    if (!screen || screen->IsHidden())
        screen = &stack.Create<ClanBossScreen>(ui::DialogMode::Fullscreen, isShown);
    // During a battle the main stack is inactive, so OnCreated() hasn't set the boss of a new screen yet.
    screen->clanBossEvent = account->clanBossEvent;
    return screen;
}

void ClanBossScreen::Open() {
    if (!FindOrMake(true)) ui::FlowTooltip::ShowHint("HINTS/CLAN_BOSS_REQ");
}

void ClanBossScreen::TakeDamage(RewardAnimator& rewards) {
    RewardAnimatorItem* const damage = rewards.GetRewardItem(widgets::ItemTypeEnum::Damage);
    // Don't show the screen now: it appears by itself when the main stack is active again.
    ClanBossScreen* const screen = damage ? FindOrMake(false) : nullptr;
    if (!screen) return;
    // Tells the next OnUpdateData() to show this earlier progress first, instead of jumping to the
    // current value.
    screen->oldData = screen->clanBossEvent->StoredValue;
    screen->flyingDamage = damage;
    damage->Completed = {screen, [screen] {
                             screen->flyingDamage = nullptr;
                             screen->AnimateProgressBar(screen->clanBossEvent->StoredValue,
                                                        screen->clanBossEvent->CurrentValue);
                         }};
    damage->SetTarget(&screen->GetTargetProgressBar());
    damage->InitializeRewardItem(false);
}

void ClanBossScreen::OnCreated() {
    BaseView::OnCreated();
    clanBossEvent = Account::Instance ? Account::Instance->clanBossEvent : nullptr;
    // The ads service is optional. Since it can outlive the screen, OnDestroyed() looks it up
    // again and removes the handler.
    if (const auto ads = Find<IRewardedAds>()) ads->AvailableEvent().Add<&ClanBossScreen::FollowAds>(this);
}

void ClanBossScreen::OnStart() {
    const List lists[] = {{scrollViewDamage, attachmentDamage, damageRow},
                          {scrollViewRoll, attachmentRoll, rollRow}};
    for (const auto& [view, header, row] : lists) {
        view->Init(*row);
        header->InitWithSameItemViewsHolder(*view, *row);
    }
    progressBar->SetTextFormatFunction([](int64_t health, int64_t full) {
        return fmt::format("{}%", ClanBossEvent::DamageProgressPercent(health, full));
    });
    // While updates are held back, the level label follows the bar through this event.
    progressBar->EventLevelUp.Add(this, [this](int32_t level) {
        for (engine::SceneObject* const part : {&rewardHintRect->GetSceneObject(), bossLevelGameobject.Get()})
            engine::PunchScale(&part->GetTransform(), {0.2f, 0.2f, 0}, 0.2f);
        ShowLevel(level);
    });
    // The end of the bar's animation lifts the block that PrepareLanding() has set.
    progressBar->Completed.Add(this, [this] {
        ignoreUpdate = false;
        UpdateData(true);
    });
    listPages->OnValueChanged.Add<&ClanBossScreen::SetListPage>(this);
    rewardView->OnClaimEvent.Add<&ClanBossScreen::ClickButtonClaim>(this);
    BaseView::OnStart();
}

// Animations stop with the screen, so don't wait for their end. The next update redraws everything.
void ClanBossScreen::OnDisabled() {
    ignoreUpdate = isLandingExpected = false;
    BaseView::OnDisabled();
}

void ClanBossScreen::OnDestroyed() {
    if (const auto ads = Find<IRewardedAds>()) ads->AvailableEvent().Remove<&ClanBossScreen::FollowAds>(this);
    BaseView::OnDestroyed();
}

void ClanBossScreen::OnHideComplete(bool animated) {
    BaseView::OnHideComplete(animated);
    widgets::ShowResourceWindow({.animated = false, .fastOpen = false});
}

// ---- The contents.

bool ClanBossScreen::HasItsBoss() const {
    const auto& account = Account::Instance;
    // Compares the objects, not their contents. After a new log-in this is false until
    // OnUpdateData() takes over the new account's event.
    return clanBossEvent && account && account->clan && account->clanBossEvent == clanBossEvent;
}

// False while a request is pending, because a second tap would roll the dice again.
bool ClanBossScreen::MayAsk() const {
    return HasItsBoss() && !net::TCPConnection::Instance->HasAnyRequests();
}

void ClanBossScreen::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    // After a new log-in, take the same boss from the new account object.
    if (Account::Instance->clan && Account::Instance->clanBossEvent)
        clanBossEvent = Account::Instance->clanBossEvent;
    // Reached with no boss when, for example, the player has left the clan; the screen then closes
    // itself.
    if (!HasItsBoss()) {
        if (!IsHidden()) Hide();
        return;
    }
    // Placed after the boss check, so an animation can delay the redraw but can't keep a screen
    // open whose boss is gone.
    if (ignoreUpdate) return;
    const EventState state = clanBossEvent->State();
    // With old progress waiting, the bar is left to PrepareLanding() below.
    if (!oldData) ShowHealth();
    ShowPhase(state);
    ShowTimers(state);
    ShowLists(state);
    ShowLevel(clanBossEvent->BossLevel);
    ShowFightButton(state == EventState::ACTIVE);
    rollCounter->SetText(clanBossEvent->DiceValue());
    ShowMessage(state);
    ShowReward(state);
    // Has to follow ShowLevel(), because it replaces the current level with the one from before
    // the battle.
    if (oldData) PrepareLanding();
    // Parts were switched on and off above, so the layout is brought up to date at once.
    engine::RebuildLayoutNow(GetRect());
}

void ClanBossScreen::ShowLevel(int32_t level) { bossLevelText->SetText(std::to_string(level)); }

void ClanBossScreen::ShowHealth() {
    progressBar->UpdateProgressInstant(clanBossEvent->DamageProgressModel.Real(), clanBossEvent->TargetDamage,
                                       true);
}

// Shows the bar as it was before the battle, until the damage lands.
void ClanBossScreen::PrepareLanding() {
    // The exchange empties oldData, so the earlier progress is used for one update only.
    const ui::LevelProgress before = *std::exchange(oldData, std::nullopt);
    // In other states ShowFightButton() has hidden the progress cell, so the bar takes its current
    // value without waiting for a landing.
    if (clanBossEvent->State() != EventState::ACTIVE) return ShowHealth();
    ShowLevel(before.Level);
    progressBar->UpdateProgressInstant(before.Value, before.MaxValue, true);
    // The first flag keeps updates from overwriting the old bar; the second lets OnUpdate() step
    // in if the damage never arrives.
    ignoreUpdate = isLandingExpected = true;
}

// If the flying damage was destroyed, continue without it.
void ClanBossScreen::OnUpdate() {
    if (!isLandingExpected || flyingDamage) return;
    isLandingExpected = false;
    if (!clanBossEvent) return;
    AnimateProgressBar(clanBossEvent->StoredValue, clanBossEvent->CurrentValue);
}

void ClanBossScreen::AnimateProgressBar(const ui::LevelProgress& from, const ui::LevelProgress& to) {
    // Also cleared for the damage that landed normally. Otherwise OnUpdate() would find no flying
    // damage and start the same animation again.
    isLandingExpected = false;
    progressBar->Animate(from, to, true);
    engine::PunchScale(&progressBarIcon->GetSceneObject().GetTransform(), {0.2f, 0.2f, 1}, 0.35f);
}

void ClanBossScreen::ShowPhase(EventState state) {
    const bool hasPrizes = clanBossEvent->IsAvaibleReward();
    const bool isRolling = state == EventState::ROLL;
    activeLogo->SetActive(state == EventState::ACTIVE);
    rollLogo->SetActive(hasPrizes && (isRolling || state == EventState::COOLDOWN));
    rollButtonCell->SetActive(isRolling && clanBossEvent->IsAvaibleAttempts());
    // An ordinary redraw puts the dice away; StartRoll() brings them out again.
    diceObject->SetActive(false);
    // A reel that is already hiding is left alone, so that its animation can finish and call the
    // handler from EndRoll().
    if (!reelTween->IsHiding()) reelTween->Hide(false);
}

void ClanBossScreen::ShowTimers(EventState state) {
    cornerTimer->SetActive(state == EventState::ACTIVE || state == EventState::ROLL);
    centerTimer->SetActive(state == EventState::COOLDOWN);
    // During the rolls this timer runs to the end of rolling, in other states to the end of the
    // event.
    eventTimer->SetTargetTime(state == EventState::ROLL ? clanBossEvent->RollEndTime
                                                        : clanBossEvent->EventEndTime);
    eventCooldownTimer->SetTargetTime(clanBossEvent->EventEndTime);
}

void ClanBossScreen::ShowMessage(EventState state) {
    // Stays empty in the remaining states and when no attempts are left, which clears the previous
    // text.
    std::string message;
    if (state == EventState::ACTIVE) {
        message = foundation::Terms::Say("CLANBOSS_MESSAGE_BATTLE_ACTIVE");
    } else if (state == EventState::ROLL && clanBossEvent->IsAvaibleAttempts()) {
        // Attempts count down. With 3 of 3 left, the message names the ability's percentage; with
        // 2 of 3 left, it offers another roll.
        const bool isFirst = clanBossEvent->CurrentAttempt == clanBossEvent->MaximumAttempts;
        message = isFirst
                      ? foundation::Terms::Translate("CLANBOSS_MESSAGE_ABILITY_BETTER", "{value}",
                                                     fmt::format("{}%", clanBossEvent->CurrentCardLevel()))
                            .value_or("")
                      : foundation::Terms::Say("CLANBOSS_MESSAGE_ROLL_AGAIN");
    }
    messageText->SetText(message);
}

void ClanBossScreen::ShowFightButton(bool isActive) {
    progressCell->SetActive(isActive);
    fightCell->SetActive(isActive);
    if (!isActive) return;
    // True when the player must wait and has no ticket, so OnStartButtonClick() has to check the
    // price. A single ticket makes it false.
    isTicketState = clanBossEvent->IsPlayerFightOnCooldown() && clanBossEvent->Tickets == 0;
    nextFightTimer->GetSceneObject().SetActive(isTicketState);
    if (isTicketState) nextFightTimer->SetTargetTime(clanBossEvent->PlayerNextFightTime);
    clanBossAdButton->UpdateAdButton(true);
}

void ClanBossScreen::ShowReward(EventState state) {
    const bool hasReward = state == EventState::HAS_REWARD;
    rewardPanel->SetActive(hasReward);
    const auto& reward = clanBossEvent->GetMyReward();
    // The reward can be missing even in this state; the view then keeps its contents.
    if (hasReward && reward) rewardView->SetReward(&*reward);
}

void ClanBossScreen::ShowLists(EventState state) {
    const bool hasMembers = clanBossEvent->MembersCount() > 0;
    const bool isShown = state != EventState::HAS_REWARD;
    const bool hasRolls = state != EventState::ACTIVE && hasMembers;
    // The text for an empty list is hidden between two bosses, when nobody can do any damage.
    emptyText->SetActive(state == EventState::ACTIVE && !hasMembers);
    membersPanel->SetActive(isShown && hasMembers);
    listPages->GetSceneObject().SetActive(isShown && hasRolls);
    if (!isShown) return;
    // Switch to the dice rolls as soon as there are any.
    const int wanted = hasRolls ? RollPage : DamagePage;
    // Forces the roll page only when rolls first appear. Later updates find rollsWereShown set and
    // keep the page that the player chose. Without rolls, the damage page is selected each time.
    if (!hasRolls || !rollsWereShown) SetListPage(wanted);
    rollsWereShown = hasRolls;
    listPages->SetSlider(page, false, false);
    FillList({scrollViewDamage, attachmentDamage, damageRow}, clanBossEvent->GetPlayersOrderedByDamage());
    FillList({scrollViewRoll, attachmentRoll, rollRow}, clanBossEvent->GetPlayersOrderedByRoll());
}

void ClanBossScreen::FillList(const List& list, const ClanBossEvent::Members& members) {
    // A hidden list is skipped to save work. SetListPage() therefore activates the chosen view
    // first and fills it afterwards.
    if (!list.view->IsActive()) return;
    list.view->UpdateModel({clanBossEvent->MyData, {members.begin(), members.end()}, false});
    list.header->UpdateModel();
}

void ClanBossScreen::SetListPage(int shown) {
    page = shown;
    scrollViewDamage->GetSceneObject().SetActive(page == DamagePage);
    scrollViewRoll->GetSceneObject().SetActive(page == RollPage);
    FillList({scrollViewDamage, attachmentDamage, damageRow}, clanBossEvent->GetPlayersOrderedByDamage());
    FillList({scrollViewRoll, attachmentRoll, rollRow}, clanBossEvent->GetPlayersOrderedByRoll());
}

// ---- The battle.

void ClanBossScreen::OnStartButtonClick() {
    if (!HasItsBoss()) return;
    // Outside the ticket state no price is checked. If the player can't pay, the battle starts
    // from the callback of the gem dialog, which checks the boss again because the event may have
    // changed while the dialog was open.
    if (!isTicketState || Account::Instance->CheckPrice(clanBossEvent->ticketPrice))
        return BossBattles::Start(false);
    BuyGemsDialog::Show({this,
                         [this](bool canPay) {
                             if (canPay && HasItsBoss()) BossBattles::Start(false);
                         }},
                        clanBossEvent->ticketPrice);
}

void ClanBossScreen::UIAdClanBossClick() {
    ClanBossAdButton::WatchForFight({this, [] { BossBattles::Start(false); }});
}

// ---- The dice.

void ClanBossScreen::OnRollButtonClick() {
    // The first argument tells a roll from a drop. A roll is played on the reel before its result
    // is shown, while a drop only needs a redraw.
    if (MayAsk()) clanBossEvent->RollRequest(true, {this, [this](int32_t roll) { StartRoll(roll); }});
}

void ClanBossScreen::OnDropButtonClick() {
    if (MayAsk()) clanBossEvent->RollRequest(false, {this, [this](int32_t) { UpdateData(true); }});
}

void ClanBossScreen::StartRoll(int32_t roll) {
    constexpr float seconds = 7;
    // These parts are hidden by hand, because no redraw takes place while the reel is running.
    membersPanel->SetActive(false);
    listPages->GetSceneObject().SetActive(false);
    rollButtonCell->SetActive(false);
    messageText->SetText("");
    diceObject->SetActive(true);
    // A reel that is already appearing keeps the handler and result it was given.
    if (reelTween->IsShowing()) return;
    ignoreUpdate = true;
    reelTween->Kill(false);
    // The steps form a chain: the reel appears, spins to the result, hides in EndRoll(), and then
    // the screen is redrawn. The handler is set before Show() so that it can't miss the end of the
    // animation.
    reelTween->EventShowComplete.Set(this, [this, roll] {
        reel->Set(roll, {this, [this] { EndRoll(); }}, seconds);
    });
    reelTween->Show(true);
}

void ClanBossScreen::EndRoll() {
    // The redraw waits until the reel is gone, so that lists and buttons don't return while it is
    // still visible.
    reelTween->EventHideComplete.Set(this, [this] {
        ignoreUpdate = false;
        UpdateData(true);
    });
    reelTween->Hide(true);
}

// ---- The reward.

void ClanBossScreen::ClickButtonClaim() {
    if (!MayAsk()) return;
    // A redraw after the claim could find another state and hide the reward panel in the middle of
    // its animation.
    ignoreUpdate = true;
    clanBossEvent->ShouldHideTournamentUI = true;
    clanBossEvent->GetMyRewardRequest(
        {this, [this](const std::optional<net::SimpleReward>& reward) {
             // With no reward there is no animation to wait for, so the block is lifted at once.
             if (!reward) return FinishClaim();
             ShowWayOut(false);
             rewardView->AnimateReward(*reward, {this, [this] { FinishClaim(); }});
         }});
}

void ClanBossScreen::FinishClaim() {
    // Must be cleared before UpdateData(), or the redraw would stop at this flag.
    ignoreUpdate = false;
    ShowWayOut(true);
    UpdateData(true);
}

void ClanBossScreen::ShowWayOut(bool isShown) {
    // The close button and the Android back key change together. If one stayed usable, the player
    // could leave during the reward animation.
    closeButtonTween->TryToggle(isShown, true);
    if (auto* const backKey = GetSceneObject().FindComponent<ui::AndroidEscapeKeyHandler>())
        backKey->mayBeLeft = isShown;
}

void ClanBossScreen::UICardClick() {
    const engine::Rect anchor = ui::RectTransformExtension::GetScreenRectWithPadding(*rewardHintRect);
    // In battle the hint covers the ability at each boss level. In other states it needs a card as
    // the first reward; otherwise the tap does nothing.
    const auto& rewards = clanBossEvent->CurrentRewards();
    if (clanBossEvent->State() == EventState::ACTIVE) {
        // Turns a level counted from 1 into a position counted from 0, so level 3 gives 2. The
        // max() keeps level 0 at 0, since -1 would become a huge size_t.
        engine::Instantiate(rewardHint)
            .InitializeWithRewards(clanBossEvent->AbilityLevelPerBossLevel,
                                   static_cast<size_t>(std::max(clanBossEvent->BossLevel - 1, 0)), anchor);
    } else if (!rewards.empty() && rewards.front().kind == net::EventRewards::Reward::Kind::Card) {
        engine::Instantiate(rewardHintShort).InitializeWithAbility(rewards.front().Count, anchor);
    }
}

void ClanBossScreen::ShowRecords() {
    ui::UIControlStack::GetActive()->Create<LeaderboardClanBossDialog>(ui::DialogMode::Popup);
}

}  // namespace meta
