/*
 * Connects the campaign's battle screen with the lesson for the current tower. CreateTutorial()
 * replaces the previous lesson, and the other calls pass the screen's events on to it or do
 * nothing if there is none.
 */
#include "meta/tutorial/CampaignTutorialInjection.h"

#include <fmt/format.h>

#include "battle_host/GamePlayer.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "meta/tutorial/TutorialGameController.h"
#include "net/account/Account.h"
#include "net/campaign/Campaign.h"
#include "net/tutorial/TutorialManager.h"

using net::TutorialManager;
using net::TutorialStep;

namespace meta {

bool CampaignTutorialInjection::IsTutorial() {
    return net::Account::Instance && !TutorialManager::CheckStep(TutorialStep::Tower5);
}

void CampaignTutorialInjection::CreateTutorial(battle_ui::UICampaignGameController& screen) {
    // The old lesson goes first, even if the current quest turns out to belong to no tower.
    if (tutorial) engine::Destroy(&tutorial->GetSceneObject());
    const net::Campaign::Tower* const tower =
        net::Account::Instance->campaign->GetTowerByQuestID(battle_host::GamePlayer::Instance->GetQuestID());
    if (!tower) return;
    // Index counts from 0 and the templates from 1: the tower with index 0 loads
    // "Prefabs/TutorialGame1".
    const std::string path = fmt::format("Prefabs/TutorialGame{}", tower->Index + 1);
    const auto* const original = engine::Engine::Get().resources.Load<TutorialGameController>(path);
    // A missing template is only logged, and the battle goes on without a lesson.
    if (!original) return engine::LogError("There is no lesson " + path);
    tutorial = &engine::Instantiate(original, &screen);
    tutorial->Initialize(screen);
}

void CampaignTutorialInjection::HideTutorial() {
    if (!tutorial) return;
    // The drag step is ended before everything is hidden.
    tutorial->StepDragCardEnd();
    tutorial->HideAll();
}

void CampaignTutorialInjection::CharacterAlignmentUpdatedHandler() {
    if (tutorial) tutorial->CharacterAlignmentUpdatedHandler();
}

void CampaignTutorialInjection::CheckStepTower5(battle_ui::UICampaignGameController& screen,
                                                bool isAdventure) {
    if (TutorialManager::CheckStep(TutorialStep::Tower5) && !isAdventure)
        screen.AnimationTipsButton(true, true);
}

void CampaignTutorialInjection::StepHandOnStartButtonEnd() {
    if (!tutorial) return;
    tutorial->HideMessages();
    tutorial->HideHand();
}

}  // namespace meta
