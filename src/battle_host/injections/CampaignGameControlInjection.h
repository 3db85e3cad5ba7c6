/*
 * Declares the hooks through which the campaign and bonus screens hand over the preparation, start
 * and end of a battle.
 */
#pragma once

#include "battle_ui/injections/GameControlInjections.h"

namespace battle_host {

class CampaignGameControlInjection : public battle_ui::ICampaignGameControlInjection {
public:
    battle::Configs GamePrepare(const battle::QuestInfo& quest, bool isTutorial) override;
    void OnPlayGame(battle_ui::UICampaignGameController& screen) override;
    // 0 stars mean a loss. The clicks are used for the report alone.
    void GameComplete(battle::QuestGame& game, int32_t stars, const battle_ui::DataClick& clicks) override;
};

class BonusGameControlInjection : public battle_ui::IBonusGameControlInjection {
public:
    void CreateTutorial(engine::Transform& parent) override;
    void GameComplete(battle::QuestGame& game, int32_t stars, const battle_ui::DataClick& clicks) override;
};

}  // namespace battle_host
