/*
 * Implements the interfaces through which battles and dialogs reach the rest of the game, so that
 * they run alone. Questions get fixed or empty answers, and commands do nothing or pass their name
 * to Brokers::asked, some with arguments. Methods that take a callback call it before they return,
 * so that whatever waits for it goes on. The settings are the exception: many of them are the
 * game's real parameters.
 */
#pragma once

#include <fmt/format.h>

#include "Brokers.h"
#include "base/text/EnumNames.h"
#include "battle_ui/brokers/IAnalyticsManagerBroker.h"
#include "battle_ui/brokers/IEnableInvulnerableRequest.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "foundation/battle/IAdsManagerBroker.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/settings/ApplicationSettings.h"
#include "ui/dialogs/IUIBroker.h"

// Brokers connect dialogs and battle displays with the rest of the game. These answer without an account.

namespace ApplicationSettings = foundation::ApplicationSettings;

// Describes a player who owns nothing: numbers are 0, texts and lists are empty, and changes are
// dropped.
class NoAccount : public battle_ui::INetworkBroker {
public:
    bool IsEditor() override { return true; }
    bool IsAdmin() override { return false; }
    bool IsAdsFree() override { return false; }
    bool HasSpeedAutoMinLevel() override { return true; }
    int32_t GetGoldBonusLevel() override { return 0; }
    int32_t GetCurrentRewardGold() override { return 0; }
    // Returned by reference, so that a handler is attached to the member itself and not to a copy.
    // The class doesn't raise either event on its own.
    engine::Event<>& EventAccountUpdated() override { return updated; }
    engine::Event<>& EventDisconnect() override { return disconnected; }
    void BoosterUsed(battle::GlobalAbilityEnum) override {}
    int32_t GetTalentQuality(battle::TalentsEnum) override { return 0; }
    std::string GetResurrectPriceText() override { return {}; }
    // Hands over an empty result during the call, so the callback has already run when the
    // caller's next statement begins.
    void QuestGetHelpReplays(std::string_view, engine::Event<const Replays&> callback) override {
        callback({});
    }
    void GetReplay(std::shared_ptr<battle::ReplayInfo>, engine::Event<> callback) override { callback(); }
    const std::vector<std::shared_ptr<battle::Hero>>& GetHeroes() override { return heroes; }
    void SetLoginPassNew() override {}
    void ClanBossEventStoredValues() override {}
    void StarsControllerReturn(int64_t) override {}
    void StarsControllerReserv(int64_t) override {}
    bool IsSurvivalSimpleMode() override { return true; }
    int32_t GetSurvivalRecord() override { return 0; }
    // The value isn't kept: GetCachedBool returns false even right after true was set for the same
    // key.
    void SetCached(std::string_view, bool) override {}
    bool GetCachedBool(std::string_view) override { return false; }
    bool NoGemsForResurrection() override { return true; }
    void SurvivalProcess(battle::QuestGame&) override {}
    void BeginQuestCampaign() override {}
    void BeginQuestBonus() override {}
    bool IsActiveSavedTeamPositions() override { return false; }

private:
    engine::Event<> updated, disconnected;
    // GetHeroes returns a reference, so the list has to live as long as this object. Nothing adds
    // to it.
    std::vector<std::shared_ptr<battle::Hero>> heroes;
};

// Mixes two kinds of answers: plain values are fixed, while each BoolParam is the real one and can
// be changed through its reference.
class PlainSettings : public foundation::ISettingsBroker {
public:
    // The speed isn't remembered. After SaveSpeed with 2, which is reported as "SaveSpeed 2", this
    // still returns 1.
    int RecoverSpeed(const battle::QuestGame&) override { return 1; }
    void SaveSpeed(const battle::QuestGame&, int speed) override {
        Brokers::asked(fmt::format("SaveSpeed {}", speed));
    }
    bool IsTutorialActive() override { return false; }
    bool IsDebugActive() override { return false; }
    foundation::BoolParam& IsDebugConsole() override { return ApplicationSettings::IsDebugConsole; }
    foundation::BoolParam& IsShowFPS() override { return ApplicationSettings::IsShowFPS; }
    // The same parameter is bound to the damage toggle of the Settings screen, so a change on
    // either side is a change for both.
    foundation::BoolParam& IsDamageTextActive() override { return ApplicationSettings::IsDamageTextActive; }
    foundation::BoolParam& IsUltraQuality() override { return ApplicationSettings::IsUltraQuality; }
    foundation::BoolParam& IsPvPBotEnabled() override { return ApplicationSettings::IsPvPBotEnabled; }
    foundation::BoolParam& IsClanBossBotEnabled() override {
        return ApplicationSettings::IsClanBossBotEnabled;
    }
    foundation::BoolParam& IsCampaignBotEnabled() override {
        return ApplicationSettings::IsCampaignBotEnabled;
    }
    foundation::BoolParam& IsSurvivalBotEnabled() override {
        return ApplicationSettings::IsSurvivalBotEnabled;
    }
    bool IsMemoryPanelActive() override { return false; }
    void AddPlugins() override { Brokers::asked("AddPlugins"); }
};

// Opens no window. Each command becomes a text for Brokers::asked, which begins with the name of
// the method.
class NoMenus : public ui::IUIBroker {
public:
    void ShowProfileDialog(engine::Component&, const std::string& serverID) override {
        Brokers::asked("ShowProfileDialog " + serverID);
    }
    void ShowClanBossScreenDialog() override { Brokers::asked("ShowClanBossScreenDialog"); }
    void ReturnFromReplayToGame() override { Brokers::asked("ReturnFromReplayToGame"); }
    // Mode and visibility are written by name, as in "AdjustResourcePanel Popup None". The camera
    // isn't part of the text.
    void AdjustResourcePanel(engine::Camera&, const ui::DialogSettings& settings) override {
        Brokers::asked(fmt::format("AdjustResourcePanel {} {}", base::EnumName(settings.Mode),
                                   base::EnumName(settings.Visibility)));
    }
    void AdjustChestPanel(const ui::DialogSettings& settings) override {
        Brokers::asked(fmt::format("AdjustChestPanel {}", base::EnumName(settings.Mode)));
    }
    void GemDialogClickOk(battle_ui::UISurvivalResurrectDialog&) override {
        Brokers::asked("GemDialogClickOk");
    }
    void ShowResourceWindow(bool, bool) override { Brokers::asked("ShowResourceWindow"); }
    // The callback has to run although there is nothing to hide, or a caller that continues in it
    // would stop here. It runs after the report, so commands that it gives are reported after this
    // one.
    void HideResourceWindow(bool, engine::Event<> onComplete, bool) override {
        Brokers::asked("HideResourceWindow");
        onComplete();
    }
    // Returns an empty sequence, to which no movement of a star was added.
    engine::Sequence CreateStarToChest(const glm::vec2&, battle_ui::SurvivalProgressControl&) override {
        Brokers::asked("CreateStarToChest");
        return {};
    }
};

// Drops the reports without a trace; unlike the commands of NoMenus, they don't reach
// Brokers::asked.
class NoReports : public battle_ui::IAnalyticsManagerBroker {
public:
    void TrackRestart() override {}
    void PropertyDamageText(bool) override {}
    bool ViewHintQuest(std::string_view) override { return false; }
    void SurvivalResurrect() override {}
    void BeginSurvival(int32_t) override {}
    void InAppPurchaseSurvivalLife() override {}
};

// Leaves the battle as it is when asked for invulnerability, and reads as disabled even after
// being enabled.
class Vulnerable : public battle_ui::IEnableInvulnerableRequest {
public:
    void Enable(battle::QuestGame&) override {}
    bool IsEnabledInvulnerabilityOnSpeed() override { return false; }
    void SetEnabledInvulnerabilityOnSpeed(bool) override {}
};

// Its overrides are private, so callers reach them through the interface and not through this
// type.
class NoAds : public foundation::IAdsManagerBroker {
    // The co_return makes this a coroutine, one that ends without waiting for anything.
    engine::Routine Initialize() override { co_return; }
    bool IsReady() override { return false; }
    bool HasHintAD() override { return false; }
    // Calls back at once, as if the advertisement had been watched, so that what follows it can
    // begin.
    void ShowTipsReplay(engine::Event<> shown) override { shown(); }
    engine::Event<>& AvailableEvent() override { return available; }
    void SocialManagerCreate() override { Brokers::asked("SocialManagerCreate"); }

    engine::Event<> available;
};
