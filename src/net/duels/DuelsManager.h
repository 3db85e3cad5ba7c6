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
    // The time from which new opponents are free.
    base::DateTime nextResetTime = base::MinDateTime;
    base::DateTime seasonTime = base::MinDateTime;
    int32_t resetBonusAD = 0;
    bool canUseEnergyX3 = false;
    // Opponents are shared, because a duel may still use one when a new list arrives.
    std::vector<std::shared_ptr<DuelData>> enemiesList;
    CurrencyController chestCrownProgress;
    // The progress at which the chest can be opened.
    int32_t chestsPrice = 0;
    // The price of new opponents at the start of a period, and the length of the period in seconds.
    foundation::PriceInfo resetPrice;
    int64_t resetDuration = 0;
    // The positions of the player's last squad.
    HeroPlaces positions;
    // By league.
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
    // Whether no opponent is left who can be fought without an advertisement.
    bool IsResetRecommended() const;
    // The price of new opponents now. It falls to 0 until nextResetTime.
    foundation::PriceInfo CurrentResetPrice() const;
    // The level of the gold hero, whom the league adds to the squad.
    int32_t GetGoldHeroLevel() const;

    void SavePositions(const battle::Configs& squad) { positions = GetHeroPlaces(squad); }
    // These two mark the start and the end of a duel. Meanwhile no new opponents are requested automatically.
    void DuelEnter() { inDuel = true; }
    void DuelExit();

    // Requests new opponents, one request at a time. Calls back with whether they have arrived.
    void DuelsReset(engine::Event<bool> complete = {});
    // If there is no such opponent or the server refuses, calls "refused" instead of the callback. If
    // "refused" is empty, the callback also follows a refusal of the server.
    void DuelBegin(std::string_view id, const battle::Configs& squad, engine::Event<> callback = {},
                   engine::Event<> refused = {});
    // If the server refuses, only "refused" is called.
    void DuelComplete(const std::string& enemyId, const std::string& gameId, battle::QuestGame& game,
                      engine::Event<const SimpleReward&> callback, engine::Event<> refused = {});

    // These claim a step of the pass. The first two open its chest, with the given type or the server's, and
    // call back when it is closed. The third calls back before the account has the reward. If the server
    // refuses, they call back with false or null.
    static void GetPassRewardChest(std::string_view id, foundation::ChestTypeEnum type,
                                   engine::Event<bool> complete);
    static void GetPassRewardChestCustom(std::string_view id, engine::Event<bool> complete);
    static void GetPassRewardSimple(std::string_view id, engine::Event<const SimpleReward*> complete);

private:
    void UpdateEnemies(const base::JsonValue& list);
    void UpdateReset(const base::JsonValue& data);
    // resetReady may be outdated, so this also checks the time: an automatic request has to be free.
    bool IsResetDue() const;
    void TakeReset(const base::JsonValue& reply, std::vector<std::shared_ptr<DuelData>> former,
                   const engine::Event<bool>& complete);

    battle::LeagueType league{};
    bool isDuelsResetting = false;
};

}  // namespace net
