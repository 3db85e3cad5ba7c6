#include "meta/tutorial/TutorialUIOpenChestControl.h"

#include "battle_host/GamePlayer.h"
#include "engine/types/DefineType.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "net/account/Account.h"
#include "net/tutorial/TutorialManager.h"

namespace meta {

ENGINE_TYPE(TutorialUIOpenChestControl);

TutorialUIOpenChestControl* TutorialUIOpenChestControl::Create(UIOpenChestControl& screen) {
    if (net::TutorialManager::CheckStep(net::TutorialStep::Finish)) return nullptr;
    auto& overlay = Make<TutorialUIOpenChestControl>();
    overlay.Initialize(screen);
    return &overlay;
}

void TutorialUIOpenChestControl::Initialize(UIOpenChestControl& screen) {
    using Overlay = TutorialUIOpenChestControl;
    controller = &screen;
    controller->EventFinished.Add<&Overlay::HandleEventStarsAnimateFinished>(this);
    if (const auto& host = battle_host::GamePlayer::Instance)
        tower = net::Account::Instance->campaign->GetTowerByQuestID(host->GetQuestID());
}

void TutorialUIOpenChestControl::HandleEventStarsAnimateFinished() {
    using Overlay = TutorialUIOpenChestControl;
    controller->EventFinished.Remove<&Overlay::HandleEventStarsAnimateFinished>(this);
    readyForTutorial = true;
    OnTutorialStateChanged();
}

void TutorialUIOpenChestControl::OnTutorialStateChanged() {
    if (!readyForTutorial || !tower) return;
    HideAll();
    if (tower->Index == 1 || tower->Index == 3) ShowHandOnCloseButton(1, false);
    readyForTutorial = false;
}

void TutorialUIOpenChestControl::ShowHandOnCloseButton(float delay, bool hasTouchLockWaitingForMessage) {
    ShowHandOnTransform(*controller->goImageCloseButton, delay);
    engine::RectTransform& button = controller->closeButton->GetRect();
    EnableLock(&button.GetSceneObject(), button, {}, hasTouchLockWaitingForMessage);
    PrepareBack(*controller->goImageCloseButton, 0, true);
}

}  // namespace meta
