/*
 * Implements the battle UI's interface for the PvP mode: the screens call it to prepare the squad,
 * start a battle, complete it and leave, and know nothing of the class behind the interface.
 */
#pragma once

#include "battle_ui/injections/GameControlInjections.h"

namespace battle_host {

class PvpGameControlInjection : public battle_ui::IPvpGameControlInjection {
public:
    void CreateTutorial(engine::Transform& parent) override;
    battle::Configs GamePrepare(const battle::QuestInfo& quest,
                                battle_ui::IPositionSaver& positionSaver) override;
    void PlayGame(battle_ui::CharacterAlignmentManager& arrangement,
                  battle_ui::AdEnergyX3Controller* energyX3) override;
    void GameComplete(battle::QuestGame& game) override;
    void GameExit() override;
};

}  // namespace battle_host
