/*
 * Sends the commands of the survival mode and applies the server's replies to the account.
 * LoadQuest fetches the battle's description, SurvivalBegin yields a game id, and SurvivalProcess
 * reports the played battle under that id. The rewards of these reports add up in
 * currentGameReward until the next successful SurvivalBegin. Reply handlers that change the
 * manager reach it through Account::Instance and test that first, since the account can be gone by
 * then.
 */
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/survival/SurvivalGameResult.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StreamPlaybackSystem.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/battles/HeroPlaces.h"
#include "net/battles/ReplayInfoUtils.h"
#include "net/battles/ServerGameInfo.h"
#include "net/requests/BattleRequests.h"
#include "net/requests/ChestRequests.h"
#include "net/requests/Replies.h"
#include "net/survival/SurvivalManager.h"

namespace net {

using base::JsonValue;

namespace {

void ApplyStaticData(const JsonValue& reply) {
    const auto survival = reply.Find("survival");
    if (survival && Account::Instance) Account::Instance->survivalManager->UpdateStaticData(*survival);
}

// Merges all parts under "rewards" into one reward. The callback gets the reward of this report
// alone, while currentGameReward holds the sum since the run began. The account is updated first,
// so the callback already sees the new state.
void TakeProgress(const JsonValue& reply, const SurvivalManager::RewardCallback& callback) {
    SimpleReward reward;
    GetArray(reply, "rewards", [&](JsonValue part) { reward.Merge(SimpleReward(part)); });
    if (Account::Instance) Account::Instance->survivalManager->currentGameReward.Merge(reward);
    ApplyStaticData(reply);
    ApplyAndTell(reply);
    callback(reward);
}

}  // namespace

void SurvivalManager::LoadQuest(Done complete) {
    const auto take = [complete = std::move(complete)](std::shared_ptr<ServerGameInfo> info) {
        // Set before complete runs, so that the caller can read GameInfo there. Without an account
        // the info is dropped, but complete is still called.
        if (Account::Instance) Account::Instance->survivalManager->GameInfo = std::move(info);
        complete();
    };
    ServerRequest::GetGameInfo(battle::GameType::survival, QuestId, {nullptr, take});
}

void SurvivalManager::SurvivalBegin(const battle::Configs& heroes, engine::Event<const std::string&> callback,
                                    engine::Event<> refused) {
    Command("SurvivalBegin")
        .Add("id", QuestId)
        .Write([&](base::JsonWriter& writer) { WriteHeroes(writer, heroes); })
        .Send([callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            // The refused event is optional. If it is set, a refusal ends here: the profile isn't
            // applied, and the reward of the previous run is kept.
            if (refused && IsRefused(reply)) return refused();
            // TakeProgress adds to this value, so each run has to start from an empty one.
            if (Account::Instance) Account::Instance->survivalManager->currentGameReward = {};
            ApplyProfile(reply);
            std::string gameId;
            GetString(reply, "gameID", gameId);
            callback(gameId);
            Events::EventAccountUpdated();
        });
}

void SurvivalManager::SurvivalProcess(const std::string& gameId, battle::QuestGame& game,
                                      RewardCallback callback) {
    PrepareSurvivalProcess(game, std::move(callback))(gameId);
}

// Takes the replay, the result and the record from the game now, but builds the command only when
// the returned function gets an id. A battle can thus be captured before its id is known.
// SurvivalProcess already has the id and calls the function at once.
std::function<void(const std::string&)> SurvivalManager::PrepareSurvivalProcess(battle::QuestGame& game,
                                                                                RewardCallback callback) {
    return [replay = game.GetSystem<battle::StreamPlaybackSystem>()->GetSerializedReplay(),
            result = battle::SurvivalGameResult(game), record = ReplayInfoUtils::TakeRecord(game, QuestId),
            callback = std::move(callback)](const std::string& gameId) {
        // Read when the command is sent, not when the battle is captured. "debug" is given either
        // true or no value, never false.
        const bool isUnchecked = foundation::ApplicationSettings::IsQuestUnchecked();
        Command("SurvivalProcess")
            .Add("gameID", gameId)
            .Add("replay", replay)
            .Write([&](base::JsonWriter& writer) { result.Serialize(writer); })
            .Add("debug", isUnchecked ? std::optional(true) : std::nullopt)
            .Add("replayInfo", ReplayInfoUtils::Pack(record, gameId))
            .Send([callback](const JsonValue& reply) { TakeProgress(reply, callback); });
    };
}

// Sends the same command as SurvivalChestRequest. They differ in who handles the chest:
// ProcessChest here, the caller's callback there.
void SurvivalManager::SurvivalOpenChest() {
    ServerRequest::ProcessChest(Command("SurvivalOpenChest").Finish(), {}, {}, OpenNextEnum::None);
}

void SurvivalManager::SurvivalChestRequest(engine::Event<const Chest*> callback) {
    ServerRequest::RequestChest(Command("SurvivalOpenChest").Finish(), std::move(callback));
}

void SurvivalManager::SurvivalClearProcess(bool local, Done complete) {
    Command("SurvivalClearProcess").Add("local", local).Send([complete](const JsonValue& reply) {
        // Both parts of the reply are applied before the event and complete, so that neither sees
        // old values.
        ApplyProfile(reply);
        ApplyStaticData(reply);
        Events::EventAccountUpdated();
        complete();
    });
}

}  // namespace net
