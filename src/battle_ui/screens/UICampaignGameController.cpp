#include "battle_ui/screens/UICampaignGameController.h"

#include "battle_ui/screens/UIBonusGameController.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/ScreenLoad.h"

using foundation::ObjectExtensions::Inject;

namespace battle_ui {

ENGINE_TYPE(UICampaignGameController);
ENGINE_TYPE(UIBonusGameController);

void UICampaignGameController::OnCreated() {
    UILiveGameController::OnCreated();
    Inject(*this);
}

void UICampaignGameController::HandleGameEnter() {
    UILiveGameController::HandleGameEnter();
    tutorialInjection->CheckStepTower5(*this, game->QuestInfo->IsAdventureQuest());
}

foundation::BoolParam* UICampaignGameController::GetAutoCastSetting() const {
    return gamePlayer->GetGameType() == battle::GameType::campaign ? nullptr
                                                                   : &settingsBroker->IsCampaignBotEnabled();
}

void UICampaignGameController::HandleGamePrepare() {
    UILiveGameController::HandleGamePrepare();
    const bool isTutorial = tutorialInjection->IsTutorial();
    const battle::QuestInfo& quest = *game->QuestInfo;
    ShowArrangement(controlInjection->GamePrepare(quest, isTutorial), quest.heroesLimit, true);
    if (isTutorial) tutorialInjection->CreateTutorial(*this);
    ui::ScreenLoad::HideNow();
}

int32_t UICampaignGameController::GetStars() const {
    return static_cast<int32_t>(game->GetSystem<battle::IEcsCompletionStatusSystem>()->GetCompletionStatus());
}

void UICampaignGameController::HandleGameComplete() {
    if (game->Destroying) return;
    UILiveGameController::HandleGameComplete();
    controlInjection->GameComplete(*game, GetStars(), uiSpellButtonControl->ClickInfo);
}

void UICampaignGameController::HideControls(bool isAnimation) {
    UILiveGameController::HideControls(isAnimation);
    tutorialInjection->HideTutorial();
}

void UICampaignGameController::ShowControls(bool isAnimation) {
    UILiveGameController::ShowControls(isAnimation);
    tutorialInjection->CharacterAlignmentUpdatedHandler();
}

void UIBonusGameController::OnCreated() {
    UICampaignGameController::OnCreated();
    Inject(*this);
}

void UIBonusGameController::HandleGamePrepare() {
    UICampaignGameController::HandleGamePrepare();
    controlInjection->CreateTutorial(GetTransform());
}

void UIBonusGameController::HandleGameComplete() {
    if (!game->Destroying) controlInjection->GameComplete(*game, GetStars(), uiSpellButtonControl->ClickInfo);
}

}  // namespace battle_ui
