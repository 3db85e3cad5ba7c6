#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/SimulationEvents.h"
#include "engine/core/Event.h"

namespace battle {
struct Hero;
class SurvivalDistanceSystem;
}  // namespace battle

namespace battle_ui {

// The player's account, as battle screens see it. What has no answer of its own here is asked only in battles
// that an account has started.
class INetworkBroker {
public:
    using Replays = std::vector<std::shared_ptr<battle::ReplayInfo>>;

    virtual ~INetworkBroker() = default;

    // Without an account: a battle that no server knows.
    virtual bool IsEditor() = 0;
    virtual bool IsAdmin() = 0;
    virtual bool IsAdsFree() = 0;
    // Whether the player may speed battles up and let spells be cast by themselves.
    virtual bool HasSpeedAutoMinLevel() = 0;
    // The most that the bonus level pays.
    virtual int32_t GetGoldBonusLevel() = 0;
    // Gathered in the survival run so far.
    virtual int32_t GetCurrentRewardGold() = 0;
    virtual engine::Event<>& EventAccountUpdated() = 0;
    virtual engine::Event<>& EventDisconnect() = 0;
    virtual void BoosterUsed(battle::GlobalAbilityEnum booster) = 0;
    virtual int32_t GetTalentQuality(battle::TalentsEnum talent) = 0;
    virtual std::string GetResurrectPriceText() = 0;
    virtual void QuestGetHelpReplays(std::string_view questId, engine::Event<const Replays&> callback) = 0;
    // Completes the record.
    virtual void GetReplay(std::shared_ptr<battle::ReplayInfo> replay, engine::Event<> callback) = 0;
    virtual const std::vector<std::shared_ptr<battle::Hero>>& GetHeroes() = 0;
    // The next log-in makes a new account.
    virtual void SetLoginPassNew() = 0;
    // Keeps what the clan boss has suffered before the fight.
    virtual void ClanBossEventStoredValues() = 0;
    // Stars on their way to the counter are reserved, and return as they arrive.
    virtual void StarsControllerReturn(int64_t delta) = 0;
    virtual void StarsControllerReserv(int64_t delta) = 0;
    virtual bool IsSurvivalSimpleMode() = 0;
    virtual int32_t GetSurvivalRecord() = 0;
    // Flags that the server keeps.
    virtual void SetCached(std::string_view key, bool value) = 0;
    virtual bool GetCachedBool(std::string_view key) = 0;
    virtual bool NoGemsForResurrection() = 0;
    // Reports a survival run that goes on.
    virtual void SurvivalProcess(battle::QuestGame& game) = 0;
    virtual void BeginQuestCampaign() = 0;
    virtual void BeginQuestBonus() = 0;
    // While it is true, there are no places to choose from.
    virtual bool IsActiveSavedTeamPositions() = 0;
};

}  // namespace battle_ui
