/*
 * Gives battle code access to the application settings, and remembers the speed of play separately
 * for each mode. FindSpeed() maps a mode to its stored setting, which RecoverSpeed() reads at the
 * start of a battle and SaveSpeed() writes. The remaining methods pass on single settings, either
 * as a plain value or as the setting itself.
 */
#include "battle_host/brokers/SettingsBroker.h"

#include <stdexcept>

#include "battle/stepping/QuestGame.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/tutorial/TutorialManager.h"

namespace Settings = foundation::ApplicationSettings;
using foundation::BoolParam;

namespace battle_host {
namespace {

// Null for modes whose battles always begin at the same speed.
foundation::IntParam* FindSpeed(battle::GameType type) {
    using battle::GameType;
    // Has no default case, so that compilers can warn when a new mode is missing here. A value
    // outside the enumeration ends at the exception below.
    switch (type) {
        case GameType::campaign:
            return &Settings::PlaySpeedCampaign;
        case GameType::arena:
            return &Settings::PlaySpeedPvp;
        case GameType::bonus:
            return &Settings::PlaySpeedBonus;
        case GameType::survival:
            return &Settings::PlaySpeedSurvival;
        case GameType::clanBoss:
            return &Settings::PlaySpeedClanBoss;
        case GameType::adventure:
        case GameType::unknown:
            return nullptr;
    }
    throw std::out_of_range("There is no such kind of battle");
}

}  // namespace

// Returns 1 for modes without a stored speed and for players whose level isn't above
// SpeedAutoMinLevel. If that is 5, a player at level 5 gets 1, and one at level 6 gets the stored
// speed. Without an account the level doesn't matter.
int SettingsBroker::RecoverSpeed(const battle::QuestGame& game) {
    const auto& account = net::Account::Instance;
    const foundation::IntParam* const speed = FindSpeed(game.QuestInfo->questType);
    const bool isNew = account && account->profile->level <= account->SpeedAutoMinLevel;
    return speed && !isNew ? speed->Value() : 1;
}

void SettingsBroker::SaveSpeed(const battle::QuestGame& game, int speed) {
    // The level isn't checked here: a new player's choice is stored too, but RecoverSpeed()
    // returns it only once the level is high enough. Modes without a setting ignore the call.
    if (foundation::IntParam* const stored = FindSpeed(game.QuestInfo->questType)) stored->SetValue(speed);
}

bool SettingsBroker::IsTutorialActive() { return net::TutorialManager::IsTutorialActive(); }
bool SettingsBroker::IsDebugActive() { return Settings::IsDebugActive.Value(); }
// Returns the shared setting itself, so a change made through the reference applies everywhere.
// IsDebugActive() and IsMemoryPanelActive() only give the current value.
BoolParam& SettingsBroker::IsDebugConsole() { return Settings::IsDebugConsole; }
BoolParam& SettingsBroker::IsShowFPS() { return Settings::IsShowFPS; }
BoolParam& SettingsBroker::IsDamageTextActive() { return Settings::IsDamageTextActive; }
BoolParam& SettingsBroker::IsUltraQuality() { return Settings::IsUltraQuality; }
BoolParam& SettingsBroker::IsPvPBotEnabled() { return Settings::IsPvPBotEnabled; }
BoolParam& SettingsBroker::IsClanBossBotEnabled() { return Settings::IsClanBossBotEnabled; }
BoolParam& SettingsBroker::IsCampaignBotEnabled() { return Settings::IsCampaignBotEnabled; }
BoolParam& SettingsBroker::IsSurvivalBotEnabled() { return Settings::IsSurvivalBotEnabled; }
bool SettingsBroker::IsMemoryPanelActive() { return Settings::IsMemoryPanelActive.Value(); }

}  // namespace battle_host
