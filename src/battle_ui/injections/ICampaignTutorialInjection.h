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
    // Called when the squad has changed, or when its controls are shown again.
    virtual void CharacterAlignmentUpdatedHandler() = 0;
    // On towers, shows the button for replays of other players, once the tutorial is completed.
    virtual void CheckStepTower5(UICampaignGameController& screen, bool isAdventure) = 0;
    // Called when Play is pressed.
    virtual void StepHandOnStartButtonEnd() = 0;
};

}  // namespace battle_ui
