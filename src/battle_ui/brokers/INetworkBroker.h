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

// The player's account, as battle screens see it. Functions that make no sense without an account are only
// called if there is one.
class INetworkBroker {
public:
    using Replays = std::vector<std::shared_ptr<battle::ReplayInfo>>;

    virtual ~INetworkBroker() = default;

    // Whether the battle runs without an account, and so without a server.
    virtual bool IsEditor() = 0;
    virtual bool IsAdmin() = 0;
    virtual bool IsAdsFree() = 0;
    // Whether the player's level allows higher speeds and automatic casting.
    virtual bool HasSpeedAutoMinLevel() = 0;
    // The maximum gold that the player can earn in the bonus level.
    virtual int32_t GetGoldBonusLevel() = 0;
    // The gold that was earned in the survival run so far.
    virtual int32_t GetCurrentRewardGold() = 0;
    virtual engine::Event<>& EventAccountUpdated() = 0;
    virtual engine::Event<>& EventDisconnect() = 0;
    virtual void BoosterUsed(battle::GlobalAbilityEnum booster) = 0;
    virtual int32_t GetTalentQuality(battle::TalentsEnum talent) = 0;
    virtual std::string GetResurrectPriceText() = 0;
    virtual void QuestGetHelpReplays(std::string_view questId, engine::Event<const Replays&> callback) = 0;
    // Loads the level and the commands of a replay. Replays in lists don't contain them.
    virtual void GetReplay(std::shared_ptr<battle::ReplayInfo> replay, engine::Event<> callback) = 0;
    virtual const std::vector<std::shared_ptr<battle::Hero>>& GetHeroes() = 0;
    // Lets the next log-in create a new account.
    virtual void SetLoginPassNew() = 0;
    // Saves the health of the clan boss, to compare it after the battle.
    virtual void ClanBossEventStoredValues() = 0;
    // While stars fly to the counter, they are reserved: the counter excludes them until they are returned.
    virtual void StarsControllerReturn(int64_t delta) = 0;
    virtual void StarsControllerReserv(int64_t delta) = 0;
    virtual bool IsSurvivalSimpleMode() = 0;
    virtual int32_t GetSurvivalRecord() = 0;
    // Flags that the server stores for the account.
    virtual void SetCached(std::string_view key, bool value) = 0;
    virtual bool GetCachedBool(std::string_view key) = 0;
    virtual bool NoGemsForResurrection() = 0;
    // Reports the progress of a survival run.
    virtual void SurvivalProcess(battle::QuestGame& game) = 0;
    virtual void BeginQuestCampaign() = 0;
    virtual void BeginQuestBonus() = 0;
    // Despite the name, true while the slots for saved positions aren't available yet.
    virtual bool IsActiveSavedTeamPositions() = 0;
};

}  // namespace battle_ui
