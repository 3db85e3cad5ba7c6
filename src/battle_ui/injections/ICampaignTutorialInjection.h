#pragma once

namespace battle_ui {

class UICampaignGameController;

// The lessons of the first battles.
class ICampaignTutorialInjection {
public:
    virtual ~ICampaignTutorialInjection() = default;

    virtual bool IsTutorial() = 0;
    virtual void CreateTutorial(UICampaignGameController& screen) = 0;
    virtual void HideTutorial() = 0;
    // The squad, or what is seen of it, has changed.
    virtual void CharacterAlignmentUpdatedHandler() = 0;
    // Shows the button with other players' battles to those who know their way.
    virtual void CheckStepTower5(UICampaignGameController& screen, bool isAdventure) = 0;
    // Play was pressed.
    virtual void StepHandOnStartButtonEnd() = 0;
};

}  // namespace battle_ui
