#include "battle_ui/screens/UILiveGameController.h"

#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle_ui/boosters/AdEnergyX3Controller.h"
#include "engine/canvas/Canvas.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"

using foundation::SoundManager;

namespace battle_ui {

ENGINE_TYPE(UILiveGameController);

void UILiveGameController::OnCreated() {
    UIGameControllerBase::OnCreated();
    spellCastSystem = game->GetSystem<battle::SmartSpellCastSystem>();
}

void UILiveGameController::OnEnabled() {
    UIGameControllerBase::OnEnabled();
    hub.Add<&UILiveGameController::OnPlayClick>(characterAlignmentManager->PlayClick, this);
}

void UILiveGameController::OnStart() {
    const float height = characterAlignmentManager->GetListHeight() * RootCanvas().GetScaleFactor();
    cameraManager->SetScreenShift(height / static_cast<float>(engine::Engine::Get().GetScreen().height));
}

void UILiveGameController::ShowArrangement(const battle::Configs& heroes, int32_t heroesLimit,
                                           bool isFirstLocation) {
    if (SoundManager* sounds = SoundManager::GetInstance()) sounds->PlayPrepareBattleMusic();
    characterAlignmentManager->GetSceneObject().SetActive(true);
    characterAlignmentManager->Show(heroes, heroesLimit, isFirstLocation);
}

void UILiveGameController::SetAutoCast(bool isChosen) {
    spellCastSystem->AutoCast = isChosen && networkBroker->HasSpeedAutoMinLevel();
}

void UILiveGameController::HandleGameEnter() {
    UIGameControllerBase::HandleGameEnter();
    uiSpellButtonControl->SetActive(false);
}

void UILiveGameController::HandleGameComplete() {
    UIGameControllerBase::HandleGameComplete();
    uiSpellButtonControl->SetActive(false);
}

void UILiveGameController::HandleGameStarted() {
    const bool isFirstHero = !isGameStarted;
    UIGameControllerBase::HandleGameStarted();
    uiSpellButtonControl->SetActive(true);
    if (!isFirstHero) return;
    if (SoundManager* sounds = SoundManager::GetInstance()) {
        sounds->PlayGameStarted();
        sounds->PlayBattleMusic();
    }
    if (characterAlignmentManager->IsInitialized())
        characterAlignmentManager->HideAndRemoveControls();
    else
        characterAlignmentManager->RemoveControls();
}

void UILiveGameController::HideControls(bool isAnimation) {
    UIGameControllerBase::HideControls(isAnimation);
    safeCardsExpoState = !game->GamePlaying;
    if (safeCardsExpoState) characterAlignmentManager->HideControls(isAnimation);
}

void UILiveGameController::ShowControls(bool isAnimation) {
    UIGameControllerBase::ShowControls(isAnimation);
    if (safeCardsExpoState) characterAlignmentManager->ShowControls(isAnimation);
}

}  // namespace battle_ui
