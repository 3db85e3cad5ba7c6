#include "battle_ui/screens/UIPvpGameController.h"

#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_ui {

ENGINE_TYPE(UIPvpGameController);

void UIPvpGameController::OnCreated() {
    UILiveGameController::OnCreated();
    foundation::ObjectExtensions::Inject(*this);
}

void UIPvpGameController::OnStart() {
    UILiveGameController::OnStart();
    pvpGameControlInjection->CreateTutorial(GetTransform());
}

void UIPvpGameController::OnPlayClick() { pvpGameControlInjection->PlayGame(Arrangement(), EnergyX3()); }

void UIPvpGameController::HandleGamePrepare() {
    UILiveGameController::HandleGamePrepare();
    ShowArrangement(pvpGameControlInjection->GamePrepare(*game->QuestInfo, *positionSaver), 0,
                    game->CurrentFrame->IsFirstLocation());
    if (gamePlayer->GetShouldStartAutomatically()) OnPlayClick();
    ui::ScreenLoad::HideNow();
}

void UIPvpGameController::HandleGameStarted() {
    UILiveGameController::HandleGameStarted();
    ui::ScreenLoad::HideNow();
}

void UIPvpGameController::HandleGameComplete() {
    if (game->Destroying) return;
    UILiveGameController::HandleGameComplete();
    if (auto* sounds = foundation::SoundManager::GetInstance()) {
        sounds->PlayGameWinMusic();
        sounds->PlayGameWinEntry();
    }
    pvpGameControlInjection->GameComplete(*game);
}

void UIPvpGameController::HandleGameExit() {
    pvpGameControlInjection->GameExit();
    UILiveGameController::HandleGameExit();
}

}  // namespace battle_ui
