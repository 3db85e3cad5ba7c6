#include "meta/tutorial/TutorialUIBossRewardScreen.h"

#include "engine/types/DefineType.h"
#include "meta/map/UIBossRewardScreen.h"
#include "net/tutorial/TutorialManager.h"

namespace meta {

ENGINE_TYPE(TutorialUIBossRewardScreen);

TutorialUIBossRewardScreen* TutorialUIBossRewardScreen::Create(UIBossRewardScreen& screen) {
    if (net::TutorialManager::CheckStep(net::TutorialStep::Finish)) return nullptr;
    auto& overlay = Make<TutorialUIBossRewardScreen>();
    overlay.Initialize(screen);
    return &overlay;
}

void TutorialUIBossRewardScreen::Initialize(UIBossRewardScreen& screen) {
    controller = &screen;
    EnableLock();
    OnTutorialStateChanged();
}

void TutorialUIBossRewardScreen::ShowHandOnCloseButton(float delay, bool hasTouchLockWaitingForMessage) {
    engine::RectTransform& button = controller->GetButton().GetRect();
    ShowHandOnTransform(button, delay);
    EnableLock(&button.GetSceneObject(), button, {this, [this] { HideAll(); }},
               hasTouchLockWaitingForMessage);
    PrepareBack(button, 0, true);
}

}  // namespace meta
