/*
 * Declares the brokers that RegisterBrokers() and IoCClientStartup put into the service container.
 * Battle screens know only the interfaces, so they don't depend on the account or the ads service
 * directly. Since the brokers keep nothing between calls, a single object of each can serve all
 * battles, and a change of account takes effect at the next call.
 */
#pragma once

#include "battle_ui/brokers/IAnalyticsManagerBroker.h"
#include "battle_ui/brokers/IEnableInvulnerableRequest.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "foundation/battle/IAdsManagerBroker.h"

// These brokers give battle screens access to the account. They have no state of their own.
namespace battle_host {

// Serves the screens of all modes, so some methods make sense only in one of them. The survival
// methods read the current run, and GetGoldBonusLevel() looks for a bonus level.
class NetworkBroker : public battle_ui::INetworkBroker {
public:
    // True without an account. Check it before calling methods that need one, such as GetHeroes()
    // or GetCachedBool().
    bool IsEditor() override;
    bool IsAdmin() override;
    bool IsAdsFree() override;
    bool HasSpeedAutoMinLevel() override;
    int32_t GetGoldBonusLevel() override;
    int32_t GetCurrentRewardGold() override;
    engine::Event<>& EventAccountUpdated() override;
    engine::Event<>& EventDisconnect() override;
    void BoosterUsed(battle::GlobalAbilityEnum booster) override;
    int32_t GetTalentQuality(battle::TalentsEnum talent) override;
    std::string GetResurrectPriceText() override;
    void QuestGetHelpReplays(std::string_view questId, engine::Event<const Replays&> callback) override;
    void GetReplay(std::shared_ptr<battle::ReplayInfo> replay, engine::Event<> callback) override;
    const std::vector<std::shared_ptr<battle::Hero>>& GetHeroes() override;
    void SetLoginPassNew() override;
    void ClanBossEventStoredValues() override;
    void StarsControllerReturn(int64_t delta) override;
    void StarsControllerReserv(int64_t delta) override;
    bool IsSurvivalSimpleMode() override;
    int32_t GetSurvivalRecord() override;
    void SetCached(std::string_view key, bool value) override;
    bool GetCachedBool(std::string_view key) override;
    bool NoGemsForResurrection() override;
    void SurvivalProcess(battle::QuestGame& game) override;
    void BeginQuestCampaign() override;
    void BeginQuestBonus() override;
    bool IsActiveSavedTeamPositions() override;
};

// Turns events of a battle into reports. The survival methods read the stage and prices from the
// run themselves, so call them while those values still describe the event.
class AnalyticsManagerBroker : public battle_ui::IAnalyticsManagerBroker {
public:
    void TrackRestart() override;
    void PropertyDamageText(bool value) override;
    bool ViewHintQuest(std::string_view questId) override;
    void SurvivalResurrect() override;
    void BeginSurvival(int32_t currentRollback) override;
    void InAppPurchaseSurvivalLife() override;
};

class AdsManagerBroker : public foundation::IAdsManagerBroker {
public:
    engine::Routine Initialize() override;
    bool IsReady() override;
    bool HasHintAD() override;
    // The callback runs in either case, with or without an ad.
    void ShowTipsReplay(engine::Event<> shown) override;
    engine::Event<>& AvailableEvent() override;
    void SocialManagerCreate() override;
};

// Does nothing, because the game has no invulnerable squads.
class MockupEnableInvulnerable : public battle_ui::IEnableInvulnerableRequest {
public:
    void Enable(battle::QuestGame&) override {}
    // Stays false whatever SetEnabledInvulnerabilityOnSpeed() was given.
    bool IsEnabledInvulnerabilityOnSpeed() override { return false; }
    void SetEnabledInvulnerabilityOnSpeed(bool) override {}
};

}  // namespace battle_host
