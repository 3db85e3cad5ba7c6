#pragma once

#include "foundation/settings/BaseParam.h"

// What the player, or a developer, has chosen on this device.
namespace foundation::ApplicationSettings {

// Whether the player's spells are cast by themselves, and the next fight begins so.
inline BoolParam IsPvPBotEnabled("BotEnabled", false);
inline BoolParam IsClanBossBotEnabled("ClanBossBotEnabled", false);
inline BoolParam IsCampaignBotEnabled("CampaignBotEnabled", false);
inline BoolParam IsSurvivalBotEnabled("SurvivalBotEnabled", false);

// The speed of the last battle of its kind, as its place in the list of speeds.
inline IntParam PlaySpeedPvp("PlaySpeedPvp", 1);
inline IntParam PlaySpeedCampaign("PlaySpeedCampaign", 1);
inline IntParam PlaySpeedBonus("PlaySpeedBonus", 1);
inline IntParam PlaySpeedClanBoss("PlaySpeedClanBoss", 1);
inline IntParam PlaySpeedSurvival("PlaySpeedSurvival", 1);

inline BoolParam IsUltraQuality("UltraQualityKey", true);
// The numbers that rise from whoever is hurt. The server chooses for players who haven't.
inline BoolParam IsDamageTextActive("DamageTextActive", false);

// For developers: more log lines.
inline BoolParam IsDebugActive("DebugActiveKey", false);
// Lets the server check finished battles even then.
inline BoolParam IsDebugQuestCheck("DebugQuestCheck", true);
inline bool IsQuestUnchecked() { return IsDebugActive.Value() && !IsDebugQuestCheck.Value(); }
inline BoolParam IsShowFPS("ShowFPS", false);
inline BoolParam IsMemoryPanelActive("MemoryPanelActiveKey", false);
inline BoolParam IsDebugConsole("DebugConsole", false);

}  // namespace foundation::ApplicationSettings
