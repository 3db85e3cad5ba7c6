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

// The player's duels: who can be fought, his league and rating, and what they bring.
class DuelsManager {
public:
    // What follows the pass once all of it is claimed.
    struct MasterReward {
        int32_t required = 0;
        int32_t progress = 0;
        DuelsPassInfo::Reward reward;
    };

    static inline engine::Event<> EventUpdated;
    static inline engine::Event<> EventPassUpdated;
    static inline engine::Event<> EventPassInited;

    std::optional<MasterReward> masterReward;
    std::vector<DuelsPassInfo> duelsPass;
    // Medals to be claimed.
    int32_t deltaMedal = 0;
    // Opponents who weren't fought yet.
    int32_t newEnemyCount = 0;
    int32_t rating = 0;
    foundation::ChestTypeEnum chestType{};
    // New opponents are due.
    bool resetReady = false;
    // When they cost nothing any more.
    base::DateTime nextResetTime = base::MinDateTime;
    base::DateTime seasonTime = base::MinDateTime;
    int32_t resetBonusAD = 0;
    bool canUseEnergyX3 = false;
    // An opponent lives on with the battle against him when a new list comes.
    std::vector<std::shared_ptr<DuelData>> enemiesList;
    CurrencyController chestCrownProgress;
    // The progress that fills the chest.
    int32_t chestsPrice = 0;
    // At the begin of a period, whose length in seconds follows.
    foundation::PriceInfo resetPrice;
    int64_t resetDuration = 0;
    // Of the player's last squad.
    HeroPlaces positions;
    // By league.
    std::vector<LeagueInfo> leaguesInfo;
    // The last change of the league went down.
    bool leagueDecreased = false;
    bool inDuel = false;

    // Takes what the server says of the player, and asks for new opponents when they are due.
    void UpdateData(const base::JsonValue& data);
    void InitPass(const base::JsonValue& steps);
    void UpdatePassDone(const base::JsonValue& ids);
    void InitLeaguesInfo(const base::JsonValue& leagues);

    battle::LeagueType League() const { return league; }
    void SetLeague(battle::LeagueType newLeague);
    bool IsDuelsResetting() const { return isDuelsResetting; }

    // These are null when there is none.
    std::shared_ptr<DuelData> GetDuelById(std::string_view id) const;
    std::shared_ptr<DuelData> GetNextEnemyData() const;
    // The last league for an index behind it.
    const LeagueInfo* GetLeagueInfo(int32_t index) const;
    const DuelsPassInfo* GetClosestReward() const;
    // Chests don't count.
    const DuelsPassInfo* GetLastReward() const;

    int32_t LeaguesCount() const { return static_cast<int32_t>(leaguesInfo.size()); }
    bool ShouldBeginNextFightAutomatically() const;
    // Nobody is left who can be fought without an advertisement.
    bool IsResetRecommended() const;
    // It falls to 0 until the next reset time.
    foundation::PriceInfo CurrentResetPrice() const;
    // Of the hero whom the league adds to the squad.
    int32_t GetGoldHeroLevel() const;

    void SavePositions(const battle::Configs& squad) { positions = GetHeroPlaces(squad); }
    // A duel begins, or is left. Meanwhile the opponents stay.
    void DuelEnter() { inDuel = true; }
    void DuelExit();

    // Asks for new opponents, one request at a time. Calls back with whether they came.
    void DuelsReset(engine::Event<bool> complete = {});
    // Refused it calls only the other one, if it is given. When nobody of that id is offered it does so at
    // once.
    void DuelBegin(std::string_view id, const battle::Configs& squad, engine::Event<> callback = {},
                   engine::Event<> refused = {});
    // Refused it calls only the other one.
    void DuelComplete(const std::string& enemyId, const std::string& gameId, battle::QuestGame& game,
                      engine::Event<const SimpleReward&> callback, engine::Event<> refused = {});

    // Claim a step of the pass. The first two open its chest, which looks like the kind that is given or as
    // the server says, and call back once that is closed. Refused they call back with false, or null: nothing
    // is claimed then. Money is told before it is the player's.
    static void GetPassRewardChest(std::string_view id, foundation::ChestTypeEnum type,
                                   engine::Event<bool> complete);
    static void GetPassRewardChestCustom(std::string_view id, engine::Event<bool> complete);
    static void GetPassRewardSimple(std::string_view id, engine::Event<const SimpleReward*> complete);

private:
    void UpdateEnemies(const base::JsonValue& list);
    void UpdateReset(const base::JsonValue& data);
    // What is asked for by itself may cost nothing, whatever an older word of the server says.
    bool IsResetDue() const;
    void TakeReset(const base::JsonValue& reply, std::vector<std::shared_ptr<DuelData>> former,
                   const engine::Event<bool>& complete);

    battle::LeagueType league{};
    bool isDuelsResetting = false;
};

}  // namespace net
