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
    // At the end of a run, the number of boosters left is only shown if it is lower than this.
    static constexpr int32_t MAX_VIEW_BOOSTERS = 11;
    // From this stage on, the runs belong to a season.
    static constexpr int32_t MAX_STAGE = 6;

    int32_t maxTickets = 0;
    // The player's lives. Without a life, a run costs ticketPrice.
    int32_t tickets = 0;
    int32_t place = 0;
    // These two are in metres.
    int32_t distance = 0;
    int32_t record = 0;
    // Where the next run starts.
    int32_t checkpoint = 0;
    // Medals to be claimed.
    int32_t deltaMedal = 0;
    // How often the squad can still be revived for gems in this run.
    int32_t gemResurrection = 0;
    // -1 until the server has sent it.
    int32_t stage = -1;
    // Identifies the next run. The server changes it after each run.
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
    // "ticketTime" as the server sent it. Like uuid, it tells whether a saved battle belongs to this run.
    int64_t ticketId = 0;
    // The reward of the current run so far.
    SimpleReward currentGameReward;
    bool NoAdEnergyX3 = false;
    bool EnergyX3 = false;
    // Whether the last update of the stage has changed it.
    bool IsNewStage = false;
    // The level, after LoadQuest() has loaded it. Null if the server refused.
    std::shared_ptr<ServerGameInfo> GameInfo;
    std::string QuestId;
    battle::SurvivalInfo survivalInfo;
    std::string name;

    using Done = engine::Event<>;
    using RewardCallback = engine::Event<const SimpleReward&>;

    // These two apply the player's own state, and the rules for all players.
    void UpdateData(const base::JsonValue& data);
    void UpdateStaticData(const base::JsonValue& data);

    bool IsSimpleMode() const { return stage < MAX_STAGE; }
    // Whether the player will get another life at ticketTime.
    bool IsLifeAwaited() const { return tickets < maxTickets; }
    // Whether the player can get a life by watching an advertisement.
    bool IsAvailableAdTicket() const;
    bool ShouldBeginNextFightAutomatically() const;

    void LoadQuest(Done complete);
    // Calls back with the run's id. If the server refuses, calls "refused" instead, or if that is empty,
    // calls back with an empty id.
    void SurvivalBegin(const battle::Configs& heroes, engine::Event<const std::string&> callback,
                       engine::Event<> refused = {});
    // Reports the progress or the end of a run. Calls back with the reward for this report.
    void SurvivalProcess(const std::string& gameId, battle::QuestGame& game, RewardCallback callback = {});
    // Prepares the report now. The returned function sends it, as soon as the run's id is known.
    std::function<void(const std::string& gameId)> PrepareSurvivalProcess(battle::QuestGame& game,
                                                                          RewardCallback callback = {});
    // Opens the earned chest on its screen.
    static void SurvivalOpenChest();
    // Opens the next chest for a screen that is already shown. Calls back with null if the server refuses.
    static void SurvivalChestRequest(engine::Event<const Chest*> callback);
    // For testers: starts again from the beginning.
    void SurvivalClearProcess(bool local, Done complete = {});

private:
    void UpdateStage(int32_t newStage);
};

}  // namespace net
