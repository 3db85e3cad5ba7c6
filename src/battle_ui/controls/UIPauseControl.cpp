/*
 * Pauses the battle while the dialog is shown and puts back the earlier pause state once it is
 * hidden. OnShow() and OnHideComplete() form a pair around safePaused, and the buttons hide the
 * dialog before they act on the battle. The sound toggles are read anew at each showing.
 */
#include "battle_ui/controls/UIPauseControl.h"

#include "battle/stepping/QuestGameExtension.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"

using foundation::SoundManager;

namespace battle_ui {

ENGINE_TYPE(UIPauseControl);

void UIPauseControl::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    foundation::BoolParam& isDamageTextActive = settingsBroker->IsDamageTextActive();
    toggleDamage->SetData(&isDamageTextActive);
    isDamageTextActive.EventValueChanged.Add<&UIPauseControl::OnDamageTextChanged>(this);
}

void UIPauseControl::OnShow(bool animated) {
    UIControl::OnShow(animated);
    // Read before SetPaused(true). Afterwards it would be true in any case, and the battle would
    // stay paused when the dialog closes.
    safePaused = game->IsPaused();
    game->SetPaused(true);
    debugPanel->SetActive(settingsBroker->IsDebugActive());
    UpdateState();
    const std::string title = gamePlayer->GetGameTitle();
    questName->SetText(title);
    titlePlate->SetActive(!title.empty());
}

// Resumes the battle if it was running before, unless another one has replaced it by now.
void UIPauseControl::OnHideComplete(bool animated) {
    UIControl::OnHideComplete(animated);
    if (game->IsValid) game->SetPaused(safePaused);
}

void UIPauseControl::UpdateState() {
    // Without a sound manager both toggles show as off.
    const SoundManager* sounds = SoundManager::GetInstance();
    toggleMusic->SetIsOn(sounds && sounds->MusicActive());
    toggleSFX->SetIsOn(sounds && sounds->SFXActive());
}

void UIPauseControl::UIToggleSFX() {
    toggleSFX->Toggle();
    if (SoundManager* const sounds = SoundManager::GetInstance()) sounds->SetSFXActive(toggleSFX->IsOn());
}

void UIPauseControl::UIToggleMusic() {
    toggleMusic->Toggle();
    if (SoundManager* const sounds = SoundManager::GetInstance()) sounds->SetMusicActive(toggleMusic->IsOn());
}

// Returns early for a run in progress, so ExitGame() isn't called then. A finished run or a replay
// takes the normal way out below.
void UIPauseControl::UIReturnToMapClick() {
    // Leaving a survival run only ends it. The battle screen then shows what the player has earned.
    if (game->QuestInfo->IsSurvivalQuest() && game->GamePlaying && !game->IsComplete() && !game->IsReplay) {
        battle::QuestGameExtension::UI_TournamentExitCommand(*game);
        game->IsSurvivalExit = true;
        return Hide();
    }
    if (game->QuestInfo->questType == battle::GameType::clanBoss) uiBroker->ShowClanBossScreenDialog();
    Hide();
    gamePlayer->ExitGame();
}

void UIPauseControl::UIRestartClick() {
    Hide();
    // Restarts of a fake game stay out of the analytics.
    if (!game->QuestInfo->fakeGame) analyticsManagerBroker->TrackRestart();
    gamePlayer->SetShouldStartAutomatically(false);
    gamePlayer->Restart();
}

void UIPauseControl::CompleteGame(int result) {
    Hide();
    // A battle that hasn't started or is already complete keeps its status; then the dialog just
    // closes.
    if (game->GamePlaying && !game->IsComplete())
        game->GetSystem<battle::IEcsCompletionStatusSystem>()->SetDebugCompletionStatus(
            static_cast<battle::QuestCompletionStatus>(result));
}

}  // namespace battle_ui
