#include "battle_ui/screens/UISurvivalGameController.h"

#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/modes/survival/BoosterAISystem.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/modes/survival/SurvivalGameContinueSystem.h"
#include "battle/stepping/QuestGameExtension.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_ui {

ENGINE_TYPE(UISurvivalGameController);

void UISurvivalGameController::OnCreated() {
    UILiveGameController::OnCreated();
    foundation::ObjectExtensions::Inject(*this);
    boostersSystem = game->GetSystem<battle::BoostersSystem>();
    boosterAISystem = game->GetSystem<battle::BoosterAISystem>();
    distanceSystem = game->GetSystem<battle::SurvivalDistanceSystem>();
    survivalGameContinueSystem = game->GetSystem<battle::SurvivalGameContinueSystem>();
}

void UISurvivalGameController::OnStart() {
    UILiveGameController::OnStart();
    injection->CreateTutorial(GetTransform());
}

void UISurvivalGameController::OnEnabled() {
    UILiveGameController::OnEnabled();
    hub.Add<&UISurvivalGameController::OnSurvivalProcess>(globalEvents->SurvivalProcess, this);
    hub.Add<&UISurvivalGameController::ShowGameContinueDialogue>(globalEvents->GameContinueDialogue, this);
    hub.Add<&UISurvivalGameController::OnCheckpointChanged>(globalEvents->CheckpointChanged, this);
    OnCheckpointChanged();
}

void UISurvivalGameController::OnDisabled() {
    UILiveGameController::OnDisabled();
    sequence.Kill();
}

void UISurvivalGameController::HandleGamePrepare() {
    UILiveGameController::HandleGamePrepare();
    SetAutoCast(settingsBroker->IsSurvivalBotEnabled().Value());
    const battle::QuestInfo& quest = *game->QuestInfo;
    ShowArrangement(injection->GamePrepare(quest), quest.heroesLimit, true);
    OnCheckpointChanged();
    if (gamePlayer->GetShouldStartAutomatically()) OnPlayClick();
    ui::ScreenLoad::HideNow();
}

void UISurvivalGameController::HandleGameStarted() {
    UILiveGameController::HandleGameStarted();
    const int32_t start = (distanceSystem->StartDistance + battle::FP(0.5)).AsInt();
    restartAvailable = networkBroker->IsEditor() || distanceSystem->CurrentDistanceInt() - start < 1;
    isFirstCheckpointReached = false;
}

void UISurvivalGameController::HandleGameComplete() {
    if (game->Destroying) return;
    UILiveGameController::HandleGameComplete();
    if (auto* sounds = foundation::SoundManager::GetInstance()) {
        sounds->PlayGameWinEntry();
        sounds->PlayGameWinMusic();
    }
    injection->GameComplete(*this);
}

void UISurvivalGameController::HandleGameRestored() {
    UILiveGameController::HandleGameRestored();
    SetAutoCast(settingsBroker->IsSurvivalBotEnabled().Value());
    if (networkBroker->IsEditor()) return;
    analyticsManagerBroker->BeginSurvival(
        distanceSystem->SurvivalInfo.GetCurrentRollback(distanceSystem->GetCurrentCheckpoint()));
    if (survivalGameContinueSystem->IsChoiceDialogue()) ShowGameContinueDialogue();
}

void UISurvivalGameController::ShowGameContinueDialogue() {
    battle::QuestGameExtension::UI_TournamentExitCommand(*game);
}

void UISurvivalGameController::OnSurvivalProcess() {
    if (networkBroker->IsEditor() || game->IsReplay) {
        restartAvailable = true;
        return;
    }
    if (restartAvailable) analyticsManagerBroker->InAppPurchaseSurvivalLife();
    networkBroker->SurvivalProcess(*game);
    boostersSystem->Boosters.Clear();
    game->CurrentFrame->statistics.ClearGemResurrect();
    restartAvailable = false;
}

}  // namespace battle_ui
