/*
 * Runs the screen of a live clan boss battle and shows the damage panel while the fight goes on.
 * Preparing shows the arrangement and the tutorial, and may start the battle at once. The injected
 * control supplies the arrangement, reacts to Play and is told when the battle is complete.
 */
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
    // Has to stay last, because an automatic start needs the arrangement that was set up above.
    if (gamePlayer->GetShouldStartAutomatically()) OnPlayClick();
}

void UIClanBossGameController::HandleGameStarted() {
    UILiveGameController::HandleGameStarted();
    damagePanel->GetSceneObject().SetActive(true);
}

void UIClanBossGameController::HandleGameComplete() {
    // Tearing down an unfinished battle must not count as its completion.
    if (game->Destroying) return;
    UILiveGameController::HandleGameComplete();
    damagePanel->GetSceneObject().SetActive(false);
    injection->GameComplete();
}

void UIClanBossGameController::CalculateDmgAmountForCounterPulse(const battle::Configs& heroes) {
    battle::FP& amount = damagePanel->dmgAmountForCounterPulse;
    // The sum starts from zero, so a new squad replaces the old one: heroes with 120 and 80 give
    // 200, and an empty squad gives 0.
    amount = 0;
    for (const auto& hero : heroes) amount += hero->GetHeroDPSFP();
}

void UIClanBossGameController::ShowStartMessage() { ShowMoment(UITriggerType::BossAttack, "ARENA/FIGHT"); }

void UIClanBossGameController::HideControls(bool isAnimation) {
    UILiveGameController::HideControls(isAnimation);
    damagePanel->GetSceneObject().SetActive(false);
}

void UIClanBossGameController::ShowControls(bool isAnimation) {
    UILiveGameController::ShowControls(isAnimation);
    // The controls can also be shown before the start, when the panel has to stay hidden.
    damagePanel->GetSceneObject().SetActive(isGameStarted);
}

}  // namespace battle_ui
