#pragma once

#include "engine/core/Event.h"
#include "foundation/settings/BaseParam.h"

namespace battle {
class QuestGame;
}

namespace foundation {

// The player's settings, as battles see them.
class ISettingsBroker {
public:
    virtual ~ISettingsBroker() = default;

    // The speed that the player last chose for a battle of this type.
    virtual int RecoverSpeed(const battle::QuestGame& game) = 0;
    virtual void SaveSpeed(const battle::QuestGame& game, int speed) = 0;
    virtual bool IsTutorialActive() = 0;
    virtual bool IsDebugActive() = 0;

    // These settings raise EventValueChanged when they change.
    virtual BoolParam& IsDebugConsole() = 0;
    virtual BoolParam& IsShowFPS() = 0;
    virtual BoolParam& IsDamageTextActive() = 0;
    virtual BoolParam& IsUltraQuality() = 0;
    // Whether the player's spells are cast automatically, by game mode.
    virtual BoolParam& IsPvPBotEnabled() = 0;
    virtual BoolParam& IsClanBossBotEnabled() = 0;
    virtual BoolParam& IsCampaignBotEnabled() = 0;
    virtual BoolParam& IsSurvivalBotEnabled() = 0;

    virtual bool IsMemoryPanelActive() = 0;
    virtual void AddPlugins() = 0;
};

}  // namespace foundation
