/*
 * Answers that there is no tutorial and leaves its handlers empty, except for one that makes a
 * call to the game screen.
 */
#pragma once

#include "battle_ui/injections/ICampaignTutorialInjection.h"
#include "battle_ui/screens/UICampaignGameController.h"

// Switches the tutorial off, for programs that play by themselves.
class NoLessons : public battle_ui::ICampaignTutorialInjection {
public:
    bool IsTutorial() override { return false; }
    void CreateTutorial(battle_ui::UICampaignGameController&) override {}
    void HideTutorial() override {}
    void CharacterAlignmentUpdatedHandler() override {}
    // The only handler that acts: the first argument is true outside adventures and false in them.
    void CheckStepTower5(battle_ui::UICampaignGameController& screen, bool isAdventure) override {
        screen.AnimationTipsButton(!isAdventure, false);
    }
    void StepHandOnStartButtonEnd() override {}
};
