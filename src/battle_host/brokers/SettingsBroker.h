/*
 * Connects the settings interface of battles to the stored application settings. The broker holds
 * no values itself, so each call sees the current ones.
 */
#pragma once

#include "foundation/battle/ISettingsBroker.h"

namespace battle_host {

class SettingsBroker : public foundation::ISettingsBroker {
public:
    // Depends on the mode and the player's level. The result may differ from the speed last passed
    // to SaveSpeed().
    int RecoverSpeed(const battle::QuestGame& game) override;
    void SaveSpeed(const battle::QuestGame& game, int speed) override;
    bool IsTutorialActive() override;
    bool IsDebugActive() override;
    foundation::BoolParam& IsDebugConsole() override;
    foundation::BoolParam& IsShowFPS() override;
    foundation::BoolParam& IsDamageTextActive() override;
    foundation::BoolParam& IsUltraQuality() override;
    foundation::BoolParam& IsPvPBotEnabled() override;
    foundation::BoolParam& IsClanBossBotEnabled() override;
    foundation::BoolParam& IsCampaignBotEnabled() override;
    foundation::BoolParam& IsSurvivalBotEnabled() override;
    bool IsMemoryPanelActive() override;
    // Text input needs no plugin.
    void AddPlugins() override {}
};

}  // namespace battle_host
