#pragma once

#include <cstdint>

#include "foundation/settings/BaseParam.h"
#include "foundation/settings/NotificationType.h"

// Settings that the player, or a developer, has chosen on this device.
namespace foundation::ApplicationSettings {

// Whether the player's spells are cast automatically, by game mode. Each battle starts with the last choice.
inline BoolParam IsPvPBotEnabled("BotEnabled", false);
inline BoolParam IsClanBossBotEnabled("ClanBossBotEnabled", false);
inline BoolParam IsCampaignBotEnabled("CampaignBotEnabled", false);
inline BoolParam IsSurvivalBotEnabled("SurvivalBotEnabled", false);

// The speed of the last battle of each type, as an index into the list of speeds.
inline IntParam PlaySpeedPvp("PlaySpeedPvp", 1);
inline IntParam PlaySpeedCampaign("PlaySpeedCampaign", 1);
inline IntParam PlaySpeedBonus("PlaySpeedBonus", 1);
inline IntParam PlaySpeedClanBoss("PlaySpeedClanBoss", 1);
inline IntParam PlaySpeedSurvival("PlaySpeedSurvival", 1);

inline BoolParam IsUltraQuality("UltraQualityKey", true);
// Whether the game runs at 60 frames per second instead of 30.
inline BoolParam IsHighFrameRate("HighFrameRate", true);
// The resolution in which the game is drawn: 0 is half the display's, 1 two thirds, 2 the full one.
inline IntParam ResolutionIndex("Resolution", 2);
// Whether damage is shown as numbers above the units. The server sends the default.
inline BoolParam IsDamageTextActive("DamageTextActive", false);

// Which notifications the player wants to receive.
inline BoolParam IsNotificationPushEnabled("NOTIFICATION_PUSH", true);
inline BoolParam IsNotificationChestEnabled("NOTIFICATION_FREE_CHEST", true);
inline BoolParam IsNotificationDailyEnabled("NOTIFICATION_DAILY_GIFT", true);
inline BoolParam IsNotificationBalloonEnabled("NOTIFICATION_BALLOON", true);
inline BoolParam IsNotificationArenaEnabled("NOTIFICATION_ARENA", true);
BoolParam& GetNotification(NotificationType type);

inline BoolParam SleepTimeout("SleepTimeout", false);

// Whether the developer tools and more log messages are on.
inline BoolParam IsDebugActive("DebugActiveKey", false);
// Whether the server checks finished battles even while IsDebugActive is on.
inline BoolParam IsDebugQuestCheck("DebugQuestCheck", true);
inline bool IsQuestUnchecked() { return IsDebugActive.Value() && !IsDebugQuestCheck.Value(); }
inline BoolParam IsShowFPS("ShowFPS", false);
inline BoolParam IsMemoryPanelActive("MemoryPanelActiveKey", false);
inline BoolParam IsDebugConsole("DebugConsole", false);
inline BoolParam IsShowRoomActive("IsShowRoomActive", false);
inline BoolParam IsDebugAnalytics("DebugAnalytics", false);
// Whether a tap on a tower wins its battle without playing it.
inline BoolParam IsDebugQuestComplete("DebugQuestComplete", false);

// A resolution for drawing: that of the display, divided by a factor and rounded to even numbers.
struct ScreenResolution {
    ScreenResolution(int fullWidth, int fullHeight, float factor);

    int32_t Width, Height;
    float Factor;
};

// Applies the resolution and frame rate now, and whenever the settings change. Called once for each engine.
void FollowDisplay();
// The resolution that was applied last.
const ScreenResolution& Current();
// Throws std::out_of_range for an index that isn't 0 to 2.
void ChangeResolution(int index);
void ChangeFramerate(bool isHigh);

}  // namespace foundation::ApplicationSettings
