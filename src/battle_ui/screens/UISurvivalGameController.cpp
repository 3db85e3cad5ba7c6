/*
 * Runs a survival battle, in which the distance decides about restarts, checkpoints and the
 * closing celebration. HandleGameStarted() allows a restart while hardly any distance has been
 * covered, and OnSurvivalProcess() withdraws it after reporting the battle. When the battle asks
 * whether to continue, the answer from the dialog, or a refusal given without one, goes through
 * HandleChoice() back to the battle as a command. The notices are laid out around the booster
 * button at the start and after a restore.
 */
#include "battle_ui/screens/UISurvivalGameController.h"

#include <fmt/format.h>

#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/modes/survival/BoosterAISystem.h"
#include "battle/modes/survival/SurvivalGameContinueSystem.h"
#include "battle/stepping/QuestGameExtension.h"
#include "battle_ui/controls/UISurvivalResurrectDialog.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/ScreenLoad.h"

using ui::RectTransformExtension::GetWorldRect;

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
    // Loaded now, so that the battle doesn't stall later.
    Load<UISurvivalResurrectDialog>();
    injection->CreateTutorial(GetTransform());
}

void UISurvivalGameController::OnEnabled() {
    UILiveGameController::OnEnabled();
    hub.Add<&UISurvivalGameController::OnSurvivalProcess>(globalEvents->SurvivalProcess, this);
    hub.Add<&UISurvivalGameController::ShowGameContinueDialogue>(globalEvents->GameContinueDialogue, this);
}

void UISurvivalGameController::OnDisabled() {
    UILiveGameController::OnDisabled();
    sequence.Kill();
}

void UISurvivalGameController::HandleGamePrepare() {
    UILiveGameController::HandleGamePrepare();
    const battle::QuestInfo& quest = *game->QuestInfo;
    ShowArrangement(injection->GamePrepare(quest), quest.heroesLimit, true);
    if (gamePlayer->GetShouldStartAutomatically()) OnPlayClick();
    ui::ScreenLoad::HideNow();
}

void UISurvivalGameController::HandleGameStarted() {
    UILiveGameController::HandleGameStarted();
    distanceTween->TryToggle(true, true);
    // Adding 0.5 rounds to the nearest integer: a start at 99.6 becomes 100. At a current distance
    // of 100 a restart is still possible, at 101 it isn't.
    const int32_t start = (distanceSystem->StartDistance + battle::FP(0.5)).AsInt();
    restartAvailable = networkBroker->IsEditor() || distanceSystem->CurrentDistanceInt() - start < 1;
    LeaveRoomForBoosters();
}

void UISurvivalGameController::HandleGameComplete() {
    if (game->Destroying) return;
    UILiveGameController::HandleGameComplete();
    distanceTween->Hide(true);
    abilityControl->HideControls();
    if (HasReachedRollback()) Celebrate();
    if (auto* sounds = foundation::SoundManager::GetInstance()) {
        sounds->PlayGameWinEntry();
        sounds->PlayGameWinMusic();
    }
    injection->GameComplete(*this);
}

void UISurvivalGameController::HandleGameRestored() {
    UILiveGameController::HandleGameRestored();
    LeaveRoomForBoosters();
    if (networkBroker->IsEditor()) return;
    analyticsManagerBroker->BeginSurvival(
        distanceSystem->SurvivalInfo.GetCurrentRollback(distanceSystem->GetCurrentCheckpoint()));
}

// Keeps the notices, a strip along the right edge, clear of the booster button by cutting the area
// at its top or bottom.
void UISurvivalGameController::LeaveRoomForBoosters() {
    // In canvas units: the width of the notices, and the space that is always free above and below them.
    constexpr float width = 280, above = 170, below = 140;
    const engine::RectTransform& whole = *contentForEvents->GetParentRect();
    const engine::Rect all = GetWorldRect(whole), button = GetWorldRect(abilityControl->GetPlace());
    // World units per canvas unit: a parent 2000 high in the world and 1000 in the canvas gives 2.
    const float unit = all.height / whole.GetSize().y;
    // Cleared first, so that no margin from an earlier call remains if the button is now out of
    // the way.
    contentForEvents->SetOffsetMin({});
    contentForEvents->SetOffsetMax({});
    if (button.x + button.width < all.x + all.width - width * unit) return;
    // y grows upwards. With a unit of 2 and a parent from 0 to 2000, a button in the upper half
    // whose lower edge is at 1500 reaches 250 units down, so the top is lowered by 250 - 170 = 80.
    // With that edge at 1800 it reaches 100, which the free space covers, and min() keeps the
    // offset at 0. The lower half mirrors this with max().
    if (button.y + button.height / 2 > all.y + all.height / 2)
        contentForEvents->SetOffsetMax({0, std::min(above - (all.y + all.height - button.y) / unit, 0.0f)});
    else
        contentForEvents->SetOffsetMin(
            {0, std::max((button.y + button.height - all.y) / unit - below, 0.0f)});
}

bool UISurvivalGameController::IsRestartAvailable() const {
    return restartAvailable && UILiveGameController::IsRestartAvailable();
}

void UISurvivalGameController::SetAutoCast(bool value) {
    UILiveGameController::SetAutoCast(value);
    boosterAISystem->AutoCast = value;
    if (game->GamePlaying) abilityControl->UpdateState();
}

void UISurvivalGameController::HideControls(bool isAnimation) {
    UILiveGameController::HideControls(isAnimation);
    distanceTween->Hide(isAnimation);
    abilityControl->HideControls();
}

void UISurvivalGameController::ShowControls(bool isAnimation) {
    UILiveGameController::ShowControls(isAnimation);
    // HandleGameStarted() is the first to show the distance, so closing a dialog during the
    // arrangement mustn't bring it up early.
    if (isGameStarted) distanceTween->Show(isAnimation);
    abilityControl->ShowControls();
}

// ---- Distance and checkpoints.

void UISurvivalGameController::HandleTrigger(std::string name) {
    UILiveGameController::HandleTrigger(name);
    if (name == "CheckpointUI") ShowReachedDistance();
}

void UISurvivalGameController::ShowReachedDistance() {
    triggerTextController->Activate(UITriggerType::Checkpoint,
                                    fmt::format("{}m", distanceSystem->CurrentDistanceInt()));
}

bool UISurvivalGameController::HasReachedRollback() const {
    const int32_t checkpoint = distanceSystem->GetCurrentCheckpoint();
    // The checkpoint where the battle began doesn't count: from a start at 10, 10 fails and 15
    // passes if it is a rollback.
    return checkpoint > distanceSystem->StartCheckpoint && distanceSystem->IsRollback(checkpoint);
}

void UISurvivalGameController::Celebrate() {
    ShowReachedDistance();
    // Relative to the reached distance: with the next checkpoint at 500 and 470 reached, it is 30
    // less one chunk step.
    const battle::FP place = distanceSystem->NextCheckpointDistance() - distanceSystem->ReachedDistance -
                             battle::Constants::ChunkDistanceStep;
    game->Send(battle::PlayCheckpointEffectEvent{place.AsFloat()});
}

void UISurvivalGameController::OnSurvivalProcess() {
    if (networkBroker->IsEditor() || game->IsReplay) {
        restartAvailable = true;
        return;
    }
    // Reported once, as the flag is cleared below and stays so until something allows a restart
    // again.
    if (restartAvailable) analyticsManagerBroker->InAppPurchaseSurvivalLife();
    // Gets the game before the boosters and the statistics are cleared, so it still sees them.
    networkBroker->SurvivalProcess(*game);
    boostersSystem->Boosters.Clear();
    game->CurrentFrame->statistics.ClearGemResurrect();
    restartAvailable = false;
}

// ---- Resurrection.

void UISurvivalGameController::WaitForPlayer() {
    // A battle restored in the middle of the choice asks again, where others open the pause
    // dialog.
    if (survivalGameContinueSystem->IsChoiceDialogue())
        ShowGameContinueDialogue();
    else
        UILiveGameController::WaitForPlayer();
}

void UISurvivalGameController::ShowGameContinueDialogue() {
    // With no choice to offer, this counts as a refusal and no dialog opens.
    if (networkBroker->IsEditor() || networkBroker->NoGemsForResurrection()) return HandleChoice(false);
    if (replayControl) replayControl->SetDefaultSpeed(false);
    UISurvivalResurrectDialog::Open({this, [this](bool goesOn) { HandleChoice(goesOn); }});
}

void UISurvivalGameController::HandleChoice(bool goesOn) {
    // A refusal ends here, so the speed isn't recovered and no resurrection is reported.
    if (!goesOn) return battle::QuestGameExtension::UI_TournamentExitCommand(*game);
    RecoverSpeed();
    battle::QuestGameExtension::UI_TournamentContinueCommand(*game);
    analyticsManagerBroker->SurvivalResurrect();
}

}  // namespace battle_ui
