#pragma once

#include <cstdint>

#include "foundation/settings/BaseParam.h"
#include "foundation/settings/NotificationType.h"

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
// 60 frames a second in place of 30.
inline BoolParam IsHighFrameRate("HighFrameRate", true);
// Of the sizes in which the game is drawn: half the display's, two thirds, and its own.
inline IntParam ResolutionIndex("Resolution", 2);
// The numbers that rise from whoever is hurt. The server chooses for players who haven't.
inline BoolParam IsDamageTextActive("DamageTextActive", false);

// What the player wants to be told of while he is away.
inline BoolParam IsNotificationPushEnabled("NOTIFICATION_PUSH", true);
// Without this one no reminder comes at all.
inline BoolParam IsNotificationChestEnabled("NOTIFICATION_FREE_CHEST", true);
inline BoolParam IsNotificationDailyEnabled("NOTIFICATION_DAILY_GIFT", true);
inline BoolParam IsNotificationBalloonEnabled("NOTIFICATION_BALLOON", true);
inline BoolParam IsNotificationArenaEnabled("NOTIFICATION_ARENA", true);
// The setting of that kind.
BoolParam& GetNotification(NotificationType type);

inline BoolParam SleepTimeout("SleepTimeout", false);

// For developers: more log lines.
inline BoolParam IsDebugActive("DebugActiveKey", false);
// Lets the server check finished battles even then.
inline BoolParam IsDebugQuestCheck("DebugQuestCheck", true);
inline bool IsQuestUnchecked() { return IsDebugActive.Value() && !IsDebugQuestCheck.Value(); }
inline BoolParam IsShowFPS("ShowFPS", false);
inline BoolParam IsMemoryPanelActive("MemoryPanelActiveKey", false);
inline BoolParam IsDebugConsole("DebugConsole", false);
inline BoolParam IsShowRoomActive("IsShowRoomActive", false);
inline BoolParam IsDebugAnalytics("DebugAnalytics", false);
// A tap on a tower wins it.
inline BoolParam IsDebugQuestComplete("DebugQuestComplete", false);

// A size to draw in: the display's, so many times smaller. Its sides are even.
struct ScreenResolution {
    ScreenResolution(int fullWidth, int fullHeight, float factor);

    int32_t Width, Height;
    float Factor;
};

// Has the device follow what is chosen, now and from then on. Once for each engine.
void FollowDisplay();
// The one that was applied last.
const ScreenResolution& Current();
// Throws std::out_of_range for an index that isn't 0 to 2.
void ChangeResolution(int index);
void ChangeFramerate(bool isHigh);

}  // namespace foundation::ApplicationSettings
