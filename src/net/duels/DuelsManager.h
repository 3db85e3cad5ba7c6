#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "battle/characters/Configs.h"
#include "battle/levels/LeagueType.h"
#include "engine/core/Event.h"
#include "foundation/account/ChestTypeEnum.h"
#include "foundation/account/PriceInfo.h"
#include "net/account/CurrencyController.h"
#include "net/battles/HeroPlaces.h"
#include "net/duels/DuelData.h"
#include "net/duels/DuelsPassInfo.h"
#include "net/duels/LeagueInfo.h"

namespace battle {
class QuestGame;
}

namespace net {

struct SimpleReward;

// The player's duels: opponents, league, rating and rewards.
class DuelsManager {
public:
    // The reward that follows when all steps of the pass are claimed.
    struct MasterReward {
        int32_t required = 0;
        int32_t progress = 0;
        DuelsPassInfo::Reward reward;
    };

    static inline engine::GuardedEvent<> EventUpdated;
    static inline engine::GuardedEvent<> EventPassUpdated;
    static inline engine::GuardedEvent<> EventPassInited;

    std::optional<MasterReward> masterReward;
    std::vector<DuelsPassInfo> duelsPass;
    // Medals to be claimed.
    int32_t deltaMedal = 0;
    // Opponents who weren't fought yet.
    int32_t newEnemyCount = 0;
    int32_t rating = 0;
    foundation::ChestTypeEnum chestType{};
    // Whether new opponents are due.
    bool resetReady = false;
    // The time from which new opponents cost nothing.
    base::DateTime nextResetTime = base::MinDateTime;
    base::DateTime seasonTime = base::MinDateTime;
    int32_t resetBonusAD = 0;
    bool canUseEnergyX3 = false;
    // Shared pointers, because a duel still uses its opponent when a new list arrives.
    std::vector<std::shared_ptr<DuelData>> enemiesList;
    CurrencyController chestCrownProgress;
    // The value of chestCrownProgress at which the chest can be opened.
    int32_t chestsPrice = 0;
    // The price of new opponents falls from resetPrice to 0 within resetDuration, which is in seconds.
    foundation::PriceInfo resetPrice;
    int64_t resetDuration = 0;
    // The positions of the player's last squad.
    HeroPlaces positions;
    // The rules of the leagues, from the lowest to the highest.
    std::vector<LeagueInfo> leaguesInfo;
    // Whether the last change of the league was a demotion.
    bool leagueDecreased = false;
    bool inDuel = false;

    // Applies the server's data, and requests new opponents if they are due.
    void UpdateData(const base::JsonValue& data);
    void InitPass(const base::JsonValue& steps);
    void UpdatePassDone(const base::JsonValue& ids);
    void InitLeaguesInfo(const base::JsonValue& leagues);

    battle::LeagueType League() const { return league; }
    void SetLeague(battle::LeagueType newLeague);
    bool IsDuelsResetting() const { return isDuelsResetting; }

    // The getters below return null if there is no such opponent, league or reward.
    std::shared_ptr<DuelData> GetDuelById(std::string_view id) const;
    std::shared_ptr<DuelData> GetNextEnemyData() const;
    // Returns the last league if the index is too high.
    const LeagueInfo* GetLeagueInfo(int32_t index) const;
    const DuelsPassInfo* GetClosestReward() const;
    // Returns the last reward that isn't a chest.
    const DuelsPassInfo* GetLastReward() const;

    int32_t LeaguesCount() const { return static_cast<int32_t>(leaguesInfo.size()); }
    bool ShouldBeginNextFightAutomatically() const;
    // True when the player can't fight any more opponents without watching an advertisement.
    bool IsResetRecommended() const;
    // The current price of new opponents. It falls over time, and is 0 from nextResetTime on.
    foundation::PriceInfo CurrentResetPrice() const;
    // The level of the gold hero, whom the league adds to the squad.
    int32_t GetGoldHeroLevel() const;

    void SavePositions(const battle::Configs& squad) { positions = GetHeroPlaces(squad); }
    // These two mark the start and the end of a duel. Meanwhile no new opponents are requested automatically.
    void DuelEnter() { inDuel = true; }
    void DuelExit();

    // Requests new opponents, one request at a time. Calls back with whether they have arrived.
    void DuelsReset(engine::Event<bool> complete = {});
    // Calls "callback", or "refused" if there is no such opponent or the server refuses. If "refused" is
    // empty, the server's refusal is ignored.
    void DuelBegin(std::string_view id, const battle::Configs& squad, engine::Event<> callback = {},
                   engine::Event<> refused = {});
    // If the server refuses, only "refused" is called.
    void DuelComplete(const std::string& enemyId, const std::string& gameId, battle::QuestGame& game,
                      engine::Event<const SimpleReward&> callback, engine::Event<> refused = {});

    // These two claim a step of the pass and open its chest. They call back with true when the chest is
    // closed, or with false if the server refuses. "type" overrides the type of chest that the server sends.
    static void GetPassRewardChest(std::string_view id, foundation::ChestTypeEnum type,
                                   engine::Event<bool> complete);
    static void GetPassRewardChestCustom(std::string_view id, engine::Event<bool> complete);
    // Claims a step without a chest. Calls back with the reward before the account has it; null if refused.
    static void GetPassRewardSimple(std::string_view id, engine::Event<const SimpleReward*> complete);

private:
    void UpdateEnemies(const base::JsonValue& list);
    void UpdateReset(const base::JsonValue& data);
    // Whether new opponents are due and cost nothing. Checks the time, because resetReady may be outdated.
    bool IsResetDue() const;
    void TakeReset(const base::JsonValue& reply, std::vector<std::shared_ptr<DuelData>> former,
                   const engine::Event<bool>& complete);

    battle::LeagueType league{};
    bool isDuelsResetting = false;
};

}  // namespace net
