/*
 * Leads the player through the main menu, first by the steps of the tutorial, later by single
 * hints. OnTutorialStateChanged() calls the method of the first step that isn't done, and
 * UpdateHints() does the same for the hints once the tutorial is over. Such a method typically
 * locks the interface and shows a message and a hand; its callback then records the progress and
 * releases the lock. Every path has to release it in the end, because both entry points return at
 * once while the interface is locked.
 */
#include "meta/tutorial/TutorialMenu.h"

#include <algorithm>

#include "base/text/EnumNames.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "meta/barrack/UIInventoryWindow.h"
#include "meta/daily/UITasksControl.h"
#include "meta/map/MapControl.h"
#include "meta/tutorial/UIDuelsWelcomeScreen.h"
#include "meta/tutorial/UIHelloDialog.h"
#include "meta/tutorial/UISurvivalWelcomeScreen.h"
#include "net/account/Activities.h"
#include "net/daily/DailyTasksManager.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using net::TutorialManager, net::TutorialStep;
using ui::UIControlStack;
using Navigation = widgets::INavigation;

namespace meta {

ENGINE_TYPE(TutorialMenu);

namespace {

// The result can be null. OnTutorialStateChanged() checks that before it starts a step, and the
// steps rely on it.
std::shared_ptr<Navigation> FindNavigation() { return foundation::ObjectExtensions::Find<Navigation>(); }

// Opens a tab unless it is open already.
void GoTo(bool (Navigation::*isThere)() const, void (Navigation::*go)()) {
    const auto navigation = FindNavigation();
    if (!(*navigation.*isThere)()) (*navigation.*go)();
}

}  // namespace

struct TutorialMenu::Step {
    // The name of this value is also the key of the step's message.
    TutorialStep step;
    void (TutorialMenu::*show)(const Step& step);
    // The tower's index, from 0, and the seconds until the hand appears.
    int tower = 0;
    float delay = 0;
};

// The first step that the player hasn't done is shown.
const TutorialMenu::Step TutorialMenu::steps[] = {
    {TutorialStep::Start, &TutorialMenu::ShowWelcome},
    {TutorialStep::ChooseCampaign, &TutorialMenu::PointAtCampaign},
    {TutorialStep::Tower1, &TutorialMenu::PointAtTower, 0, 2},
    {TutorialStep::Tower2, &TutorialMenu::PointAtTower, 1, 3},
    {TutorialStep::Chest, &TutorialMenu::PointAtChest},
    {TutorialStep::Tower3, &TutorialMenu::PointAtTower, 2, 3},
    {TutorialStep::Tower4, &TutorialMenu::PointAtTower, 3, 3},
    {TutorialStep::Chest2, &TutorialMenu::PointAtChest},
    {TutorialStep::Tower5, &TutorialMenu::PointAtTower, 4, 3},
    {TutorialStep::Finish, &TutorialMenu::ShowEnd},
};

// The campaign button is in the play window, so the player goes there until that step is done. The
// later steps need the map. After the tutorial the window stays as it is.
void TutorialMenu::MoveToWindow() {
    const auto navigation = FindNavigation();
    if (!TutorialManager::CheckStep(TutorialStep::ChooseCampaign))
        navigation->GoToPlayWindow();
    else if (TutorialManager::IsTutorialActive())
        navigation->GoToMapWindow();
}

void TutorialMenu::OnTutorialStateChanged() {
    // Updated before the checks below, so the button is right even when no step can be shown.
    skipButton->SetActive(net::Account::IsAdmin() && TutorialManager::IsTutorialActive());
    const auto navigation = FindNavigation();
    // Show nothing unless the main screen is active: a late reply may arrive during the next battle.
    if (!navigation || ui::ScreenLoad::IsActive() || UIControlStack::GetActive()->IsInterfaceLocked() ||
        !navigation->IsMainWindowActive())
        return;
    // If Start, ChooseCampaign and Tower1 are done, this finds Tower2, which calls PointAtTower()
    // with tower 1 and a delay of 3 seconds.
    const auto* const next =
        std::ranges::find_if(steps, [](const Step& one) { return !TutorialManager::CheckStep(one.step); });
    // Callbacks keep a reference to the step after this call has ended. That works because the
    // table is static.
    if (next != std::end(steps)) (this->*next->show)(*next);
}

// ---- The steps.

void TutorialMenu::ShowWelcome(const Step& step) {
    UIControlStack& stack = *UIControlStack::GetActive();
    const auto fill = [&](UIHelloDialog& dialog) {
        stack.LockInterfaceAuto(dialog, {}, {this, [this, &step] { Complete(step.step); }});
    };
    // If the dialog can't be shown, nothing would call back, so the step is completed at once and
    // the tutorial goes on.
    if (!stack.Show<UIHelloDialog>(ui::DialogMode::Tutorial, fill)) Complete(step.step);
}

void TutorialMenu::PointAtCampaign(const Step& step) {
    GoTo(&Navigation::IsInPlayMode, &Navigation::GoToPlayWindow);
    UIControlStack::GetActive()->LockInterface();
    const auto navigation = FindNavigation();
    // The callback below hides the mage again. SkipClick() does so as well, because the player may
    // skip during this step.
    navigation->ShowMage(true);
    ShowMessage(base::EnumName(step.step), 0, true);
    engine::SceneObject& button = *navigation->GetCampaignButton();
    auto& place = *button.FindComponent<engine::RectTransform>();
    // The window may have been opened just now. Its layout has to be finished, or the hand and the
    // lock would use an old position of the button.
    engine::FinishLayout(place);
    ShowHandOnTransform(place, 1);
    PrepareBack(place, 0, false);
    EnableLock(&button, place,
               {this,
                [this, &step] {
                    FindNavigation()->ShowMage(false);
                    Complete(step.step);
                }},
               true);
}

void TutorialMenu::PointAtTower(const Step& step) {
    UIControlStack& stack = *UIControlStack::GetActive();
    // An open window would cover the map, so leave before anything is locked.
    if (!stack.IsEmpty()) return;
    GoTo(&Navigation::IsInCampaign, &Navigation::GoToMapWindow);
    stack.LockInterface();
    // A tower with a hero to unlock has a text of its own: UnlockHero2 for Tower5, UnlockHero1 for
    // the others. Without a hero, Tower3 uses the message named after its step.
    const bool hasHero = net::Account::Instance->campaign->GetTower(step.tower).HasHero();
    const std::string_view hero = step.step == TutorialStep::Tower5 ? "UnlockHero2" : "UnlockHero1";
    ShowMessage(hasHero ? hero : base::EnumName(step.step), 0, true);
    // The tap releases the interface but doesn't mark the step as done, so the hint can come back
    // if the player returns without having finished it.
    if (ShowHandOnTower(step.tower, {this, [this] { Release(); }}, step.delay)) return;
    // The tower isn't on the map, so this step could never be finished. End the tutorial rather
    // than leave the player with a locked screen.
    Release();
    TutorialManager::SkipTutorial();
}

void TutorialMenu::PointAtChest(const Step& step) {
    // Checked before the lock, so a failed check leaves the interface free.
    if (!CheckChest()) return HideAll();
    UIControlStack::GetActive()->LockInterface();
    TutorialManager::SetStateTransaction(step.step);
    ShowMessage(base::EnumName(step.step), 0, true);
    ShowHandOnChest({this,
                     [this, &step] {
                         // Release first, as in Complete(): while the interface is locked,
                         // OnTutorialStateChanged() would not show the next step.
                         Release();
                         TutorialManager::SetState(step.step);
                     }},
                    0, true);
}

void TutorialMenu::ShowEnd(const Step& step) {
    UIControlStack::GetActive()->LockInterface();
    // The step is recorded before its message appears. The tap that follows just releases the
    // interface.
    TutorialManager::SetState(step.step);
    TutorialManager::SetStateTransaction(step.step);
    ShowMessage(base::EnumName(step.step), 0, true);
    EnableLock({this, [this] { Release(); }}, true);
}

void TutorialMenu::Complete(TutorialStep step) {
    // The order matters: if the new state were reported while the interface is still locked,
    // OnTutorialStateChanged() would return without showing the next step.
    Release();
    TutorialManager::SetState(step);
    TutorialManager::SetStateTransaction(step);
}

void TutorialMenu::Release() {
    UIControlStack::GetActive()->UnlockInterface();
    HideAll();
}

void TutorialMenu::SkipClick() {
    // The mage is visible if the player skips while the hand points at the campaign button.
    FindNavigation()->ShowMage(false);
    Release();
    TutorialManager::SkipTutorial();
    skipButton->SetActive(false);
}

// ---- Items on the map.

bool TutorialMenu::ShowHandOnTower(int tower, engine::Event<> action, float delay, bool isWithHand) {
    const MapExpander& map = *MapExpander::Instance;
    const QuestMapItem* const last = map.FindLastQuestMapItem();
    // Without a last item the limit is 0, so just the first tower passes. With the last item at
    // index 2, a request for tower 3 fails, and PointAtTower() ends the tutorial.
    if ((last ? last->GetTower()->Index : 0) < tower) return false;
    QuestMapItem* const item = map.FindQuestMapItem(net::Account::Instance->campaign->GetTower(tower));
    if (item) ShowHandOnMapItem(*item, std::move(action), delay, isWithHand);
    return item;
}

void TutorialMenu::ShowHandOnMapItem(BaseMapItem& item, engine::Event<> action, float delay,
                                     bool isWithHand) {
    // OnLateUpdate() moves the hand with this item until HideAll() clears it.
    followMapItem = &item;
    // If the item goes away, the last known rectangle stays in use, so the lock and the hole don't
    // jump. The lock uses the item's own rectangle, while the hole is widened to a square.
    const ui::ScreenRectProvider follow = [item = followMapItem, last = engine::Rect()]() mutable {
        if (item) last = item->ScreenRect();
        return last;
    };
    EnableLock();
    lockScreen->Target = &item.GetSceneObject();
    lockScreen->SetFollowRect(follow);
    backWithHole->SetFollowRect([follow] { return MakeSquare(follow()); });
    // Without isWithHand, the hand stays hidden until the player taps beside the item. It is then
    // shown after the delay, and further misses don't start it again.
    actionMissClick.Clear();
    if (isWithHand)
        ShowHand(delay);
    else
        actionMissClick.Set(this, [this, delay] {
            actionMissClick.Clear();
            ShowHand(delay);
        });
    item.eventClick.Set(this, [this, action = std::move(action)] {
        followMapItem->eventClick.Clear();
        action();
    });
}

void TutorialMenu::OnLateUpdate() {
    if (!followMapItem) return;
    const glm::vec2 place = followMapItem->VisualCenterScreenPoint();
    PlaceHand(place);
    // A drag that began before the lock may have moved the item away: scroll back to it.
    constexpr float edge = 0.15f;
    // On a screen 1000 high, an item at 100 has a share of 0.1 and is scrolled back, while one at
    // 500 stays. The check of IsMoving() below keeps the scroll from starting again in each frame.
    const float share = place.y / static_cast<float>(engine::Engine::Get().GetScreen().height);
    MapExpander& map = *MapExpander::Instance;
    if (!map.IsMoving() && (share < edge || share > 1 - edge)) map.MoveToItem(*followMapItem, true);
}

void TutorialMenu::HideAll() {
    TutorialMenuBase::HideAll();
    // Remove the action before the item is forgotten. Otherwise a later tap on the item would
    // still run it.
    if (followMapItem) followMapItem->eventClick.Clear();
    followMapItem = nullptr;
    actionMissClick.Clear();
    EnableLock();
    lockScreen->GetSceneObject().SetActive(false);
}

// ---- After the tutorial.

struct TutorialMenu::Hint {
    // A hint that has been recorded with SetHint() is passed over.
    net::Account::Hint hint;
    // Shows the hint if it is due, and returns whether it was.
    bool (TutorialMenu::*show)();
};

// The order is the priority: if several hints are due, the first one in this table is shown.
const TutorialMenu::Hint TutorialMenu::hints[] = {
    {net::Account::Hint::Challenge, &TutorialMenu::HintChallenge},
    {net::Account::Hint::Upgrade, &TutorialMenu::HintUpgrade},
    {net::Account::Hint::Baloon, &TutorialMenu::HintBaloon},
    {net::Account::Hint::CloseButton, &TutorialMenu::HintMapClose},
    {net::Account::Hint::Duel, &TutorialMenu::HintDuel},
    {net::Account::Hint::Survival, &TutorialMenu::HintSurvival},
    {net::Account::Hint::Tasks, &TutorialMenu::HintTasks},
    {net::Account::Hint::Talents, &TutorialMenu::HintTalents},
};

void TutorialMenu::UpdateHints() {
    const UIControlStack& stack = *UIControlStack::GetActive();
    // The account is checked first, because the loop below needs it. An open window or a lock
    // means that something else has the player's attention.
    if (!net::Account::Instance || TutorialManager::IsTutorialActive() || stack.IsInterfaceLocked() ||
        !stack.IsEmpty())
        return;
    // One call shows one hint at most. A method that returns false hasn't locked anything, so the
    // next one can be tried.
    for (const Hint& one : hints)
        if (!net::Account::Instance->IsHint(one.hint) && (this->*one.show)()) return;
}

bool TutorialMenu::HintChallenge() {
    if (!FindNavigation()->IsInCampaign()) return false;
    const auto& tower = net::Account::Instance->campaign->GetChallengeTower(0);
    auto* const item = MapExpander::Instance->FindQuestChallengeMapItem(tower);
    if (!tower.IsOpen() || !item) return false;
    // The message comes after 2 seconds and the hand after 4, which leaves time for the map to
    // scroll and the text to be read.
    HintMapItem(*item, net::Account::Hint::Challenge, "Challenge", 2, 4);
    return true;
}

namespace {

// Whether the barrack has a card for the hero. Companions have none.
bool HasCard(battle::HeroEnum kind) { return std::ranges::count(battle::HeroUtils::InventoryHeroes(), kind); }

}  // namespace

bool TutorialMenu::HintUpgrade() {
    const net::Account& account = *net::Account::Instance;
    const net::HeroManager& heroes = *account.heroManager;
    const auto found = std::ranges::find_if(heroes.Heroes, [](const auto& hero) {
        return net::HeroExtension::HasUpgrade(*hero) && HasCard(hero->heroType);
    });
    // The test for the end has to come before the price, which reads the level of the hero that
    // was found. Just the first hero with an upgrade is considered.
    if (!account.IsHintUpgradeAvailable() || found == heroes.Heroes.end() ||
        !account.CheckPrice(heroes.GetHeroUpgradePrice((*found)->level)))
        return false;
    // The callback below keeps this pointer, so the hero still exists when the player taps the
    // tab.
    const std::shared_ptr<battle::Hero> hero = *found;
    const auto navigation = FindNavigation();
    // Wait for the player to let go. A drag that began before the lock could scroll the card away.
    if (navigation->IsInBarrack() && foundation::IsAnyTouchDetected()) return false;
    ShowMessage("UpgradeHero", 0, true);
    // In the barrack the hand goes straight to the hero's card. From elsewhere it points at the
    // tab first, and the tap on the tab continues with the card.
    if (navigation->IsInBarrack()) {
        HintInBarrack(*hero);
        return true;
    }
    UIControlStack::GetActive()->LockInterface();
    engine::SceneObject& tab = *navigation->GetTabInventory();
    auto& place = *tab.FindComponent<engine::RectTransform>();
    ShowHandOnTransform(place, 1);
    PrepareBack(place, 0, true);
    // The hand and the free area use the whole tab, but the tap goes to the button inside it.
    EnableLock(&tab.FindComponentBelow<ui::UIButton>()->GetSceneObject(), place,
               {this,
                [this, hero] {
                    // Release before the next part, which sets a lock of its own. The other way
                    // round, that lock would be undone at once.
                    Release();
                    HintInBarrack(*hero);
                }},
               true);
    return true;
}

void TutorialMenu::HintInBarrack(const battle::Hero& hero) {
    UIInventoryItem* const item = UIInventoryWindow::Instance->ShowItem(hero);
    // Leaves before the lock, so a missing card doesn't block the barrack.
    if (!item) return;
    UIControlStack::GetActive()->LockInterface();
    engine::RectTransform& place = item->GetRect();
    ShowHandOnTransform(place, 1);
    PrepareBack(place, 0, false);
    // The hero's card continues the hint, and takes over the lock.
    EnableLock(&item->GetButton()->GetSceneObject(), place,
               {this,
                [this] {
                    HideAll();
                    UIControlStack::GetActive()->LockInterface();
                }},
               false);
}

bool TutorialMenu::HintBaloon() {
    const MapExpander& map = *MapExpander::Instance;
    // The map has to be open and at rest, and the bonus item has to exist, because it is used
    // below. If one of these fails, a later call of UpdateHints() tries again.
    if (!FindNavigation()->IsInCampaign() || map.IsMoving() || !map.GetBonusItem() ||
        !net::Account::Instance->IsHintBaloonAvailable())
        return false;
    HintMapItem(*map.GetBonusItem(), net::Account::Hint::Baloon, "Baloon", 0, 3);
    return true;
}

// Points at the way to the arena, if that is open and the player hasn't been there yet.
bool TutorialMenu::HintMapClose() {
    if (!FindNavigation()->IsInCampaign() || MapExpander::Instance->IsMoving() ||
        !net::Account::Instance->showArenaHint || net::Activities::IsDuelsLocked())
        return false;
    HintButton(MapControl::Instance->GetCloseButton().GetSceneObject(), net::Account::Hint::CloseButton,
               "CloseButton");
    return true;
}

constexpr int32_t manyTasks = 3;

// The tutorial itself completes several tasks, so this hint waits until another tower is open.
bool TutorialMenu::HintTasks() {
    const net::Account& account = *net::Account::Instance;
    engine::SceneObject& button = *FindNavigation()->GetTasksButton();
    // If hintUpgrade is 5, five open towers are not enough and six are. Two finished tasks without
    // a reward are too few, three will do. The button has to be visible, or the hand would point
    // at nothing.
    if (account.campaign->OpenTowerCounts <= account.hintUpgrade ||
        account.tasksManager->CompletedNotRewardedCount() < manyTasks || !button.IsActiveInHierarchy())
        return false;
    HintButton(button, net::Account::Hint::Tasks, "Tasks");
    return true;
}

// Continues HintTasks() inside the window, with the same minimum of three tasks. It has a flag of
// its own, CollectTask, so it isn't shown again once the player has tapped the reward.
void TutorialMenu::TasksHint(UITasksControl& window) {
    const net::Account& account = *net::Account::Instance;
    UITaskItem* const item = window.GetFirstItem();
    if (account.IsHint(net::Account::Hint::CollectTask) || UIControlStack::GetActive()->IsInterfaceLocked() ||
        account.tasksManager->CompletedNotRewardedCount() < manyTasks || !item)
        return;
    UIControlStack::GetActive()->LockInterface();
    engine::RectTransform& button = item->GetRewardButton().GetRect();
    ShowHandOnTransform(button, 2);
    PrepareBack(button, 0, false);
    EnableLock(&button.GetSceneObject(), button,
               {this,
                [this] {
                    net::Account::Instance->SetHint(net::Account::Hint::CollectTask);
                    Release();
                }},
               false);
}

// Does the work of Release() in two parts: one event hides the hint, the other records it and
// unlocks the interface.
void TutorialMenu::HintButton(engine::SceneObject& button, net::Account::Hint hint,
                              std::string_view message) {
    UIControlStack::GetActive()->LockInterface();
    auto& place = *button.FindComponent<engine::RectTransform>();
    ShowMessage(message, 0, true);
    ShowHandOnTransform(place, 1);
    PrepareBack(place, 0, true);
    // Unlock first, because the page that the button opens may have hints of its own.
    EnableLock(&button, place, {this, [this] { HideAll(); }}, true,
               {this, [hint] {
                    net::Account::Instance->SetHint(hint);
                    UIControlStack::GetActive()->UnlockInterface();
                }});
}

bool TutorialMenu::HintTalents() {
    if (!FindNavigation()->IsInTalents()) return false;
    UIControlStack::GetActive()->LockInterface();
    ShowMessage("Talents", 0, true);
    HookTouch({this, [this] {
                   // This tap doesn't open a page, so the next hint is looked for right away.
                   // Before that, the hint has to be recorded, or it would be found again, and the
                   // lock released, or UpdateHints() would return at once.
                   net::Account::Instance->SetHint(net::Account::Hint::Talents);
                   Release();
                   UpdateHints();
               }});
    return true;
}

// Explains a mode when the player opens it for the first time.
template <class Screen>
void TutorialMenu::Welcome(std::initializer_list<net::Account::Hint> told) {
    UIControlStack& stack = *UIControlStack::GetActive();
    // The list is copied into a vector, because the array behind an initializer_list is gone by
    // the time the screen calls back.
    const engine::Event<> remember(nullptr, [hints = std::vector(told)] {
        for (const auto hint : hints) net::Account::Instance->SetHint(hint);
    });
    const auto fill = [&](Screen& screen) { stack.LockInterfaceAuto(screen, remember); };
    // If the screen can't be shown, the hints are recorded anyway. Otherwise the next call of
    // UpdateHints() would try again.
    if (!stack.Show<Screen>(ui::DialogMode::FullscreenTransparent, fill)) remember();
}

bool TutorialMenu::HintDuel() {
    if (net::Activities::IsDuelsLocked() || !FindNavigation()->IsInDuelMode()) return false;
    // A player who is in the duel mode has found the way there, so the hint for the map's close
    // button is no longer needed either.
    Welcome<UIDuelsWelcomeScreen>({net::Account::Hint::Duel, net::Account::Hint::CloseButton});
    return true;
}

bool TutorialMenu::HintSurvival() {
    if (net::Activities::IsSurvivalLocked() || !FindNavigation()->IsInSurvivalMode()) return false;
    Welcome<UISurvivalWelcomeScreen>({net::Account::Hint::Survival});
    return true;
}

void TutorialMenu::HintMapItem(BaseMapItem& item, net::Account::Hint hint, std::string_view message,
                               float messageDelay, float handDelay) {
    UIControlStack::GetActive()->LockInterface();
    MapExpander::Instance->MoveToItem(item, true);
    ShowMessage(message, messageDelay, true);
    // The lock and the hand follow the item, so they can be set up while the map is still
    // scrolling towards it.
    ShowHandOnMapItem(item,
                      {this,
                       [this, hint] {
                           // The hint is recorded at the tap. If the player leaves before that, it
                           // is still due next time.
                           net::Account::Instance->SetHint(hint);
                           Release();
                       }},
                      handDelay);
}

}  // namespace meta
