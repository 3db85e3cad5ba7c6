/*
 * Puts a hint over the result screen of a tutorial battle, chosen by the tower that was fought.
 * Create() makes the overlay, and Initialize() stores the tower and locks touches until the stars
 * have finished or a chest is closed. Both events set readyForTutorial, which
 * OnTutorialStateChanged() uses up, so one event leads to one hint at most. Towers 1 and 3 take
 * two passes: first the hand points at the chest, and after the chest is closed, at the continue
 * button.
 */
#include "meta/tutorial/TutorialEndController.h"

#include "engine/types/DefineType.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/rewards/GameResultScreen.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "net/account/Account.h"
#include "net/campaign/Campaign.h"
#include "net/tutorial/TutorialManager.h"

using net::TutorialManager;
using net::TutorialStep;

namespace meta {

ENGINE_TYPE(TutorialEndController);

TutorialEndController* TutorialEndController::Create(GameResultScreen& screen) {
    if (!TutorialManager::IsTutorialActive()) return nullptr;
    auto& overlay = Make<TutorialEndController>();
    overlay.Initialize(screen);
    return &overlay;
}

void TutorialEndController::Initialize(GameResultScreen& screen) {
    resultScreen = &screen;
    screen.ForTutorialStarsAnimateFinishedEvent.Add<&TutorialEndController::OnStarsAnimateFinished>(this);
    const auto host = foundation::ObjectExtensions::Get<foundation::IGamePlayer>();
    const auto* const fought = net::Account::Instance->campaign->GetTowerByQuestID(host->GetQuestID());
    // Do nothing after a battle without a tower: no hint would follow, and the lock would never end.
    if (!fought) return;
    tower = fought->Index;
    EnableLock();
}

void TutorialEndController::OnEnabled() {
    TutorialMenuBase::OnEnabled();
    UIOpenChestControl::StaticEventClose.Add<&TutorialEndController::OnChestClosed>(this);
}

void TutorialEndController::OnDisabled() {
    // The event is static and can outlive this overlay, so the handler is removed whenever the
    // overlay is disabled.
    UIOpenChestControl::StaticEventClose.Remove<&TutorialEndController::OnChestClosed>(this);
    TutorialMenuBase::OnDisabled();
}

void TutorialEndController::OnStarsAnimateFinished() {
    readyForTutorial = true;
    OnTutorialStateChanged();
}

void TutorialEndController::OnChestClosed(UIOpenChestControl&) { OnStarsAnimateFinished(); }

void TutorialEndController::OnTutorialStateChanged() {
    if (!readyForTutorial || !tower) return;
    readyForTutorial = false;
    HideAll();
    // Indices start at 0, so 1 and 3 are the second and the fourth tower. For other towers nothing
    // is shown.
    switch (*tower) {
        case 0:
        case 2:
        case 4:
            return ShowTutorCloseButton(*tower);
        case 1:
        case 3:
            return ShowTutorChest(*tower == 1);
    }
}

void TutorialEndController::ShowTutorCloseButton(int towerIndex) {
    ShowMessage(towerIndex, 0, true);
    ShowHandOnCloseButton(towerIndex == 0 ? 2 : 3, true);
}

void TutorialEndController::ShowHandOnCloseButton(float delay, bool hasTouchLockWaitingForMessage) {
    ui::UIButton& button = resultScreen->GetContinueButtonForTutor();
    ShowHandOnTransform(button.GetRect(), delay);
    EnableLock(&button.GetSceneObject(), button.GetRect(), {}, hasTouchLockWaitingForMessage);
    PrepareBack(button.GetRect(), 0, true);
}

void TutorialEndController::ShowTutorChest(bool isFirst) {
    const TutorialStep step = isFirst ? TutorialStep::Chest : TutorialStep::Chest2;
    // This is the second pass: the callback below has marked the step as done, so the chest isn't
    // offered again.
    if (TutorialManager::CheckStep(step)) return ShowHandOnCloseButton(1, false);
    if (!CheckChest()) return;
    TutorialManager::SetStateTransaction(step);
    ShowMessage(isFirst ? 1 : 3, 0, true);
    // The step is captured by value, because the callback runs after this method has returned.
    const auto opened = [this, step] {
        HideAll();
        TutorialManager::SetState(step);
    };
    ShowHandOnChest({this, opened}, isFirst ? 2 : 3, true);
}

}  // namespace meta
