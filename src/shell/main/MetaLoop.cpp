#include "shell/main/MetaLoop.h"

#include <algorithm>
#include <utility>

#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "battle_ui/screens/UIGameControllerBase.h"
#include "engine/scene/ComponentLists.h"
#include "engine/types/DefineType.h"
#include "meta/map/MapControl.h"
#include "meta/map/MapExpander.h"
#include "meta/map/UIBossRewardScreen.h"
#include "meta/offers/HeroOffers.h"
#include "meta/profile/UISetNameControl.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "meta/tournaments/TournamentBegin.h"
#include "meta/tutorial/TutorialMenu.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/cups/CupManager.h"
#include "net/events/Tournament.h"
#include "net/link/TCPConnection.h"
#include "net/news/NewsChannel.h"
#include "net/requests/ChestRequests.h"
#include "net/requests/ProfileRequests.h"
#include "net/shell/OpenedPush.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/store/StoreManager.h"
#include "net/tutorial/TutorialManager.h"
#include "shell/main/MainController.h"
#include "shell/popups/RateUsDialog.h"
#include "shell/popups/UIDeletionCancelDialog.h"
#include "shell/popups/UILeagueUpScreen.h"
#include "shell/popups/UILevelUpScreen.h"
#include "shell/popups/UINewsScreen.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/rewards/UIFlyingRewardBase.h"
#include "widgets/rewards/ExpProgressBarResources.h"

using ui::DialogMode, ui::UIControlStack;
namespace Events = net::Events;

namespace shell {

ENGINE_TYPE(MetaLoop);

namespace {

// Whether no battle is in front and the interface isn't locked.
bool IsMainScreenFree() {
    return !UIControlStack::GetActive()->IsInterfaceLocked() &&
           MainController::Instance->IsMainWindowActive();
}

// Includes the rewards of a fading chest screen, because they only take off afterwards.
bool AreRewardsFlying() {
    return ui::UIFlyingRewardBase::IsAnyFlying() ||
           !engine::Engine::Get().components.Find<meta::UIOpenChestControl>().empty();
}

// A condition for a step, besides a free main screen.
enum class Gate { None, NoDialog, NoChest };

bool IsOpen(Gate gate) {
    const UIControlStack& stack = *UIControlStack::GetActive();
    switch (gate) {
        case Gate::None:
            return true;
        case Gate::NoDialog:
            return stack.IsEmpty();
        case Gate::NoChest:
            return !stack.HasControl("UIOpenChestControl");
    }
    return true;
}

bool IsCupTapped() { return MainController::Instance->IsCupWindowActive(); }
bool IsOfferTapped() { return net::Account::Instance->offerManager->Clicked != nullptr; }

}  // namespace

struct MetaLoop::Step {
    Gate gate;
    // Opens a screen if there is anything to show.
    void (MetaLoop::*run)();
    // Whether the player has tapped for that screen, so that it doesn't wait for flying rewards.
    bool (*isTapped)() = [] { return false; };
};

// The gates are checked again before each step, because a dialog opened by one step blocks the others.
const MetaLoop::Step MetaLoop::steps[] = {
    {Gate::None, &MetaLoop::RateUsAction},
    {Gate::NoChest, &MetaLoop::OpenNextDialog, IsCupTapped},
    {Gate::NoDialog, &MetaLoop::ShowOffers, IsOfferTapped},
    {Gate::None, &MetaLoop::ShowHints},
    {Gate::NoChest, &MetaLoop::ShowLevelUp},
    {Gate::NoDialog, &MetaLoop::ShowNotification},
    {Gate::NoChest, &MetaLoop::InviteToTournaments},
    {Gate::NoChest, &MetaLoop::ShowNews},
    {Gate::NoChest, &MetaLoop::RemindOfDeletion},
    {Gate::NoDialog, &MetaLoop::CompleteCup},
};

void MetaLoop::OnCreated() {
    Events::EventLevelUp.Add<&MetaLoop::LevelUpHandler>(this);
    Events::EventLeagueUp.Add<&MetaLoop::LeagueUpHandler>(this);
    Events::EventRateUs.Add<&MetaLoop::RateUsHandler>(this);
}

void MetaLoop::LeagueUpHandler(const net::LeagueUpEvent& event) {
    MainController::Instance->LazyCreateDialog<UILeagueUpScreen>(
        DialogMode::FullscreenTransparent, [event](UILeagueUpScreen& screen) { screen.Init(event); },
        {.isLocking = true});
}

// Called after log-in, when the account exists.
void MetaLoop::OnEnabled() {
    net::Account::Instance->campaign->eventTowersOpened.Add<&MetaLoop::HandleEventTowersOpened>(this);
}

void MetaLoop::HandleEventTowersOpened(net::Campaign::Tower* tower, net::Campaign::Tower* challenge) {
    activatedTower = tower;
    activatedChallengeTower = challenge;
    seenChallengeTower = nullptr;
}

namespace {

void PauseBattle() {
    auto* const battle =
        engine::As<battle_ui::UIGameControllerBase>(battle_host::GameScreens::Instance->GetGameWindow());
    if (battle) battle->UIPauseClick();
}

// Whether a screen may open: not during a battle, the opening of a chest or a lock of the interface. Also not
// while a battle is being destroyed, because the screen would be removed with the battle's dialogs.
bool MayInterrupt(bool isPaused = false) {
    const UIControlStack& stack = *UIControlStack::GetActive();
    const battle::QuestGame* const game = battle_host::GamePlayer::Instance->GetGame();
    return !ui::ScreenLoad::IsActive() && !stack.IsInterfaceLocked() &&
           !stack.GetControl<meta::UIOpenChestControl>() &&
           !(game && ((game->GamePlaying && !isPaused) || game->Destroying));
}

// Claims a chest without showing it, because its screen has failed and would be tried again in the next
// frame. Null stands for a paid chest that the server still has to open.
void TakeUnseen(const net::Chest* chest) {
    if (chest) return meta::UIOpenChestControl::TakeUnseen(*chest);
    net::Account::Instance->offerProcessingData = nullptr;
    net::ServerRequest::ProcessOffer({nullptr, [](const net::Chest* opened) {
                                          if (opened) meta::UIOpenChestControl::TakeUnseen(*opened);
                                      }});
}

}  // namespace

// Resumes the opening of a chest that was interrupted, for example by a lost connection.
void MetaLoop::OpenLeftChest() {
    const net::Account& account = *net::Account::Instance;
    if ((!account.processingChest && !account.offerProcessingData) || !MayInterrupt()) return;
    const auto chest = std::exchange(net::Account::Instance->processingChest, nullptr);
    if (!chest) PauseBattle();
    meta::ChestProcessingMediator::ForgetUnlocked();
    UIControlStack& stack = *UIControlStack::GetActive();
    const auto create = [&stack](meta::UIOpenChestControl& screen) {
        stack.LockInterfaceAuto(screen);
        screen.Create();
    };
    auto* const screen = stack.Show<meta::UIOpenChestControl>(DialogMode::Fullscreen, create);
    if (!screen) return TakeUnseen(chest.get());
    if (!chest) return screen->ProcessOffer();
    chest->from == "Offer" ? screen->ProcessOffer(*chest) : screen->ProcessReward(*chest);
}

// The chat and the support desk also open over a paused battle, because closing them leads back there.
void MetaLoop::FollowPush() {
    const bool isPaused = UIControlStack::GetActive()->HasControl<battle_ui::UIPauseControl>() &&
                          !net::OpenedPush::isAboutClanBoss;
    if (!isPushOpened || !MayInterrupt(isPaused)) return;
    isPushOpened = false;
    MainController::Instance->GoWherePushLeads();
}

void MetaLoop::FocusMap() {
    if (!MainController::Instance->IsMainWindowActive() || (!activatedTower && !activatedChallengeTower))
        return;
    if (seenChallengeTower) return GoOnToTower();
    meta::MapExpander& map = *meta::MapExpander::Instance;
    meta::BaseQuestMapItem* item = nullptr;
    if (activatedChallengeTower)
        item = map.FindQuestChallengeMapItem(*activatedChallengeTower);
    else
        item = map.FindQuestMapItem(*activatedTower);
    // Outside the tutorial the map only moves after all celebrations, so that the sounds don't overlap.
    const bool isCelebrated = !levelUpArgs.empty() || !UIControlStack::GetActive()->IsEmpty() ||
                              net::Account::Instance->campaign->NextBossRewardReady;
    if (item && isCelebrated && !net::TutorialManager::IsTutorialActive())
        return item->PreparePlayUnlockEvent();
    if (item) map.MoveToTower(*item, true);
    constexpr double look = 2.5;
    seenUntil = engine::Engine::Get().time.seconds + look;
    seenChallengeTower = std::exchange(activatedChallengeTower, nullptr);
    if (!seenChallengeTower) activatedTower = nullptr;
}

// After a new challenge was shown, moves the map to the newly opened tower. Does nothing if that is in view,
// or if the player has moved the map.
void MetaLoop::GoOnToTower() {
    constexpr float atRest = 1;
    meta::MapExpander& map = *meta::MapExpander::Instance;
    if (engine::Engine::Get().time.seconds < seenUntil || map.IsMoving() ||
        !MainController::Instance->IsInCampaign() || !IsMainScreenFree() || !IsOpen(Gate::NoDialog))
        return;
    const auto* const challenge = map.FindQuestChallengeMapItem(*std::exchange(seenChallengeTower, nullptr));
    auto* const tower = map.FindQuestMapItem(*std::exchange(activatedTower, nullptr));
    if (challenge && tower && map.GetWayTo(*challenge) < atRest && !meta::MapControl::Instance->Shows(*tower))
        map.MoveToTower(*tower, true);
}

void MetaLoop::ShowBossReward() {
    if (!IsMainScreenFree() || !net::Account::Instance->campaign->NextBossRewardReady ||
        ui::UIFlyingRewardBase::IsAnyFlying())
        return;
    UIControlStack& stack = *UIControlStack::GetActive();
    stack.LockInterface();
    const engine::Event<> unlock(&stack, [&stack] { stack.UnlockInterface(); });
    const auto fill = [&](meta::UIBossRewardScreen& screen) { screen.eventCompleteAndClose = unlock; };
    // If this screen fails, the chest is opened immediately.
    if (!stack.Show<meta::UIBossRewardScreen>(DialogMode::FullscreenTransparent, fill))
        net::ServerRequest::CampaignOpenChest(unlock);
}

void MetaLoop::OnUpdate() {
    OpenLeftChest();
    FollowPush();
    FocusMap();
    if (ui::ScreenLoad::IsActive()) return;
    ShowBossReward();
    if (net::TutorialManager::IsTutorialActive()) return meta::TutorialMenu::Instance->ForceUpdateState();
    // A window would cover the rewards, or the page that the player has opened meanwhile.
    const bool areFlying = AreRewardsFlying();
    // A window that opened while the page fades out would cut the fade short.
    const UIControlStack& stack = *UIControlStack::GetActive();
    if (stack.IsEmpty()) isWaitingForRewards = areFlying || (isWaitingForRewards && stack.IsHiding());
    const bool isWaiting = areFlying || isWaitingForRewards;
    for (const Step& step : steps)
        if ((!isWaiting || step.isTapped()) && IsMainScreenFree() && IsOpen(step.gate)) (this->*step.run)();
}

void MetaLoop::RateUsAction() {
    if (!rateUsEventArgs) return;
    const auto event = std::exchange(rateUsEventArgs, {});
    if (!MainController::CheckAndroidVersion()) return;
    const RateUsModel model;
    if (event->form == 0) return model.RequestReview();
    UIControlStack& stack = *UIControlStack::GetActive();
    stack.Show<RateUsDialog>(DialogMode::Popup, [&](RateUsDialog& dialog) {
        stack.LockInterfaceAuto(dialog);
        dialog.Data = *event;
        dialog.Init(model, std::clamp(event->form, 1, 3));
    });
}

void MetaLoop::OpenNextDialog() {
    if (!dialogs.IsEmpty()) dialogs.OpenNext();
}

// Offers can't be bought before the phone's store is ready.
void MetaLoop::ShowOffers() {
    const MainController& main = *MainController::Instance;
    if (net::Account::Instance->storeManager->IsReady()) {
        if (main.IsInCampaign()) meta::HeroOffers::ShowOnMap();
        if (main.IsInSurvivalMode()) meta::HeroOffers::ShowInSurvival(main.Canvas().Modes().GetSceneObject());
        if (main.IsInStore()) meta::HeroOffers::ShowInStore();
    }
    net::Account::Instance->offerManager->Clicked = nullptr;
}

// Hints wait for level-up screens, because a hint may lead into a battle.
void MetaLoop::ShowHints() {
    if (dialogs.IsEmpty() && levelUpArgs.empty()) meta::TutorialMenu::Instance->UpdateHints();
}

void MetaLoop::ShowLevelUp() {
    UIControlStack& stack = *UIControlStack::GetActive();
    if (levelUpArgs.empty() || widgets::ExpProgressBarResources::IsProcess ||
        stack.HasControl("UIChallengeDescriptionScreen"))
        return;
    const auto [lowest, highest] = std::ranges::minmax(levelUpArgs, {}, &net::LevelUpArgs::level);
    net::SimpleReward reward;
    for (const net::LevelUpArgs& args : levelUpArgs) reward.Merge(args.reward);
    levelUpArgs.clear();
    UILevelUpScreen::Open(lowest.level, highest.level, reward);
}

void MetaLoop::ShowNotification() { MainController::Instance->Canvas().Notifications().Process(); }

namespace {

// Shows a dialog that locks the interface until it is hidden again. Returns false after an error.
template <class Dialog>
bool ShowLocking(DialogMode mode) {
    UIControlStack& stack = *UIControlStack::GetActive();
    return stack.Show<Dialog>(mode, [&](Dialog& dialog) { stack.LockInterfaceAuto(dialog); });
}

// Invites the player to a tournament once. After that it can be found among the events.
template <class Invitation>
bool Invite(const net::Tournament* tournament, int64_t& invited) {
    if (!tournament || tournament->State != net::TournamentEventState::SHOULD_SHOW_INVITE_SCREEN ||
        std::exchange(invited, tournament->serverFinishTime) == tournament->serverFinishTime)
        return false;
    ShowLocking<Invitation>(DialogMode::FullscreenTransparent);
    return true;
}

}  // namespace

// Waits while the player enters a name, for example after joining a clan.
void MetaLoop::InviteToTournaments() {
    if (!levelUpArgs.empty() || !engine::Engine::Get().components.Find<meta::UISetNameControl>().empty())
        return;
    const net::Account& account = *net::Account::Instance;
    if (!Invite<meta::StarsTournamentBegin>(account.starsTournament.get(), starsInvitation))
        Invite<meta::ClanStarsTournamentBegin>(account.clanStarsTournament.get(), clanInvitation);
}

void MetaLoop::ShowNews() {
    if (canShowNews && net::Account::Instance->newsChanel->HasNews())
        canShowNews = ShowLocking<UINewsScreen>(DialogMode::Popup);
}

void MetaLoop::RemindOfDeletion() {
    if (!net::Account::Instance->IsAccountMarkForDeletion() ||
        !std::exchange(MainController::Instance->showCancelAccountDeletionDialog, false))
        return;
    ShowLocking<UIDeletionCancelDialog>(DialogMode::FullscreenTransparent);
}

// Claims a completed cup (a trophy), or opens its dialog if it has several conditions. Waits for running
// requests, because a claimed cup looks complete until the server replies.
void MetaLoop::CompleteCup() {
    // The chest of a boss comes before the cup for the same victory.
    if (net::TCPConnection::Instance->HasAnyRequests() ||
        net::Account::Instance->campaign->NextBossRewardReady)
        return;
    const net::Cup* const cup = std::exchange(net::Account::Instance->cupManager->CompletedCup, nullptr);
    if (!cup) return;
    cup->RequiredConditions() == 1 ? net::ServerRequest::CompleteCup(cup->CupName)
                                   : MainController::Instance->ShowCapWindow(*cup);
}

}  // namespace shell
