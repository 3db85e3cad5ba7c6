#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "battle/characters/Configs.h"
#include "battle/levels/SurvivalInfo.h"
#include "engine/core/Event.h"
#include "foundation/account/ChestTypeEnum.h"
#include "foundation/account/PriceInfo.h"
#include "net/account/SimpleReward.h"

namespace battle {
class QuestGame;
}

namespace net {

class Chest;
struct ServerGameInfo;

// The player's survival runs: lives, stage, record, and where the next run starts.
class SurvivalManager {
public:
    // The end of a run tells the boosters that are left only below this number.
    static constexpr int32_t MAX_VIEW_BOOSTERS = 11;
    // From here on the runs are those of a season.
    static constexpr int32_t MAX_STAGE = 6;

    int32_t maxTickets = 0;
    // Lives. Without one a run costs the ticket's price.
    int32_t tickets = 0;
    int32_t place = 0;
    // In metres, as the record.
    int32_t distance = 0;
    int32_t record = 0;
    // Where the next run starts.
    int32_t checkpoint = 0;
    // Medals to be claimed.
    int32_t deltaMedal = 0;
    // How often the squad may still be bought back in this run.
    int32_t gemResurrection = 0;
    // -1 until the server has told it.
    int32_t stage = -1;
    // Of the present progress.
    std::string uuid;
    foundation::PriceInfo ticketPrice;
    foundation::PriceInfo resurrectPrice;
    // When the next life comes.
    base::DateTime ticketTime = base::MinDateTime;
    // The end of the season, if there is one.
    std::optional<base::DateTime> seasonTime;
    base::DateTime boostersUpdateTime = base::MinDateTime;
    foundation::ChestTypeEnum chestType{};
    int32_t chestCheckpoint = 0;
    // 0 until the checkpoint is reached, then 1 until the chest is opened.
    int32_t chestState = 0;
    int32_t battleSeed = 0;
    int32_t boostersCount = 10;
    int32_t maxBoostersCount = 10;
    // The time of the next life as the server sent it: names the life in use.
    int64_t ticketId = 0;
    // Of the present run, so far.
    SimpleReward currentGameReward;
    bool NoAdEnergyX3 = false;
    bool EnergyX3 = false;
    // The last update that told the stage changed it.
    bool IsNewStage = false;
    // The level, once LoadQuest has brought it. Null when the server refused.
    std::shared_ptr<ServerGameInfo> GameInfo;
    std::string QuestId;
    battle::SurvivalInfo survivalInfo;
    std::string name;

    using Done = engine::Event<>;
    using RewardCallback = engine::Event<const SimpleReward&>;

    // The player's own state, and what holds for all players.
    void UpdateData(const base::JsonValue& data);
    void UpdateStaticData(const base::JsonValue& data);

    bool IsSimpleMode() const { return stage < MAX_STAGE; }
    // The next one comes at "ticketTime". Who has all waits for none.
    bool IsLifeAwaited() const { return tickets < maxTickets; }
    // An advertisement gives a life.
    bool IsAvailableAdTicket() const;
    bool ShouldBeginNextFightAutomatically() const;

    void LoadQuest(Done complete);
    // Calls back with the run's id, empty when the server refused; then only the other one, if it is given.
    void SurvivalBegin(const battle::Configs& heroes, engine::Event<const std::string&> callback,
                       engine::Event<> refused = {});
    // Reports a run that goes on, or its end. Calls back with what this report brought.
    void SurvivalProcess(const std::string& gameId, battle::QuestGame& game, RewardCallback callback = {});
    // Takes the report now, and sends it when it is called with the run's id.
    std::function<void(const std::string& gameId)> PrepareSurvivalProcess(battle::QuestGame& game,
                                                                          RewardCallback callback = {});
    // Opens the earned chest on its screen.
    static void SurvivalOpenChest();
    // The next one, for a screen that is there. It is null when the server refused.
    static void SurvivalChestRequest(engine::Event<const Chest*> callback);
    // For testers: begins from the start.
    void SurvivalClearProcess(bool local, Done complete = {});

private:
    void UpdateStage(int32_t newStage);
};

}  // namespace net
