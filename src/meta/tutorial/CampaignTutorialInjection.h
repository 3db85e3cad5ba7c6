#pragma once

#include "battle_ui/injections/ICampaignTutorialInjection.h"
#include "engine/core/Ref.h"

namespace meta {

class TutorialGameController;

// Creates the lessons of the first towers, from the templates "Prefabs/TutorialGame" + the tower's number.
class CampaignTutorialInjection : public battle_ui::ICampaignTutorialInjection {
public:
    bool IsTutorial() override;
    void CreateTutorial(battle_ui::UICampaignGameController& screen) override;
    void HideTutorial() override;
    void CharacterAlignmentUpdatedHandler() override;
    void CheckStepTower5(battle_ui::UICampaignGameController& screen, bool isAdventure) override;
    void StepHandOnStartButtonEnd() override;

private:
    engine::Ref<TutorialGameController> tutorial;
};

}  // namespace meta
