#include "battle_ui/screens/UIClanBossGameController.h"

#include "battle/characters/EntityConfig.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_ui {

ENGINE_TYPE(UIClanBossGameController);

void UIClanBossGameController::OnCreated() {
    UILiveGameController::OnCreated();
    foundation::ObjectExtensions::Inject(*this);
}

void UIClanBossGameController::HandleGamePrepare() {
    UILiveGameController::HandleGamePrepare();
    const battle::QuestInfo& quest = *game->QuestInfo;
    ShowArrangement(injection->GamePrepare(quest), quest.heroesLimit, true);
    if (!networkBroker->IsEditor()) networkBroker->ClanBossEventStoredValues();
    injection->TutorialClanBossCreate(GetTransform());
    ui::ScreenLoad::HideNow();
    if (gamePlayer->GetShouldStartAutomatically()) OnPlayClick();
}

void UIClanBossGameController::HandleGameComplete() {
    if (game->Destroying) return;
    UILiveGameController::HandleGameComplete();
    injection->GameComplete();
}

void UIClanBossGameController::CalculateDmgAmountForCounterPulse(const battle::Configs& heroes) {
    dmgAmountForCounterPulse = 0;
    for (const auto& hero : heroes) dmgAmountForCounterPulse += hero->GetHeroDPSFP();
}

}  // namespace battle_ui
