/*
 * Implements the battle UI's interface for the survival mode: the screen calls it to prepare a
 * run, start it, and hand it over when complete.
 */
#pragma once

#include "battle_ui/injections/GameControlInjections.h"

namespace battle_host {

class SurvivalGameControlInjection : public battle_ui::ISurvivalGameControlInjection {
public:
    void GameComplete(battle_ui::UISurvivalGameController& screen) override;
    void CreateTutorial(engine::Transform& parent) override;
    battle::Configs GamePrepare(const battle::QuestInfo& quest) override;
    void OnPlayGame(battle_ui::UISurvivalGameController& screen) override;
};

}  // namespace battle_host
