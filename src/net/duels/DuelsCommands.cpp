/*
 * Sends the commands for duels and for the duels pass, and applies the replies. A duel goes from
 * DuelBegin through DuelComplete to DuelExit, which makes up for a reset that became due in the
 * meantime. A reset empties the list of opponents at once and keeps the old ones with the request,
 * so that TakeReset can restore them after a refusal. Replies arrive later, so the handlers that
 * need the account look up Account::Instance again instead of holding on to this manager.
 */
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/duel/DuelGameResult.h"
#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StreamPlaybackSystem.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/account/SimpleReward.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/battles/ReplayInfoUtils.h"
#include "net/duels/DuelsManager.h"
#include "net/requests/ChestRequests.h"
#include "net/requests/Replies.h"

namespace net {

using base::JsonValue;
using base::JsonWriter;

namespace {

void WriteResult(JsonWriter& writer, battle::QuestGame& game) {
    if (!game.IsDebug) return battle::DuelGameResult(game).Serialize(writer);
    const auto rules = game.GetSystem<battle::PvpGameCommonSystem>();
    // A debug game is always sent as a win with a score of 1. Only its stars come from the game.
    WriteProperty(writer, "debug", true);
    WriteProperty(writer, "score", 1.0);
    WriteProperty(writer, "win", true);
    WriteProperty(writer, "stars", static_cast<int32_t>(rules->GetCompletionStatus()));
    WriteObject(writer, "boostersData", [] {});
}

Command ClaimStep(std::string_view id) {
    Command command("DuelsPassGetReward");
    command.Add("id", id);
    return command;
}

}  // namespace

void DuelsManager::DuelBegin(std::string_view id, const battle::Configs& squad, engine::Event<> callback,
                             engine::Event<> refused) {
    const auto enemy = GetDuelById(id);
    // The opponent may have left the list, for example through a reset. Then nothing is sent.
    if (!enemy) return refused();
    enemy->SavePositions(squad);
    Command("DuelBegin")
        .Add("id", id)
        .Write([&](JsonWriter& writer) { WriteDuelHeroes(writer, squad, false); })
        .Send([callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            // Without a handler for refusals, a refused duel also ends in callback.
            if (refused && IsRefused(reply)) return refused();
            callback();
        });
}

void DuelsManager::DuelComplete(const std::string& enemyId, const std::string& gameId,
                                battle::QuestGame& game, engine::Event<const SimpleReward&> callback,
                                engine::Event<> refused) {
    const auto record = ReplayInfoUtils::TakeRecord(game, enemyId);
    const std::string packed = ReplayInfoUtils::Pack(record, gameId);
    // Add the level after packing the record: only the player's copy needs it, not the server's.
    record->questInfo = game.QuestInfo;
    // The opponent may be gone by now. The result is sent all the same, and only the local copy of
    // the replay is dropped.
    if (const auto enemy = GetDuelById(enemyId)) enemy->replayInfo = record;
    Command("DuelComplete")
        .Add("id", enemyId)
        .Add("gameID", gameId)
        .Add("replay", game.GetSystem<battle::StreamPlaybackSystem>()->GetSerializedReplay())
        .Write([&](JsonWriter& writer) {
            WriteResult(writer, game);
            WriteDuelHeroes(writer, game.CurrentFrame->heroes, true);
        })
        .Add("replayInfo", packed)
        .Send([callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            // Don't apply a refusal: it has no "serverTime", so the clock correction would be reset.
            if (IsRefused(reply)) return refused();
            SimpleReward reward;
            GetObject(reply, "reward", [&](JsonValue value) { reward.Deserialize(value); });
            // The account is updated before callback runs, so callback already sees the new state.
            if (const auto account = Account::Instance) account->UpdateData(reply);
            Events::EventAccountUpdated();
            callback(reward);
        });
}

void DuelsManager::GetPassRewardChest(std::string_view id, foundation::ChestTypeEnum type,
                                      engine::Event<bool> complete) {
    ServerRequest::ProcessRewardChest(ClaimStep(id).Finish(), type, {nullptr, [] { EventUpdated(); }},
                                      std::move(complete));
}

void DuelsManager::GetPassRewardChestCustom(std::string_view id, engine::Event<bool> complete) {
    // Unlike GetPassRewardChest, this passes an empty value in place of the chest's type.
    ServerRequest::ProcessRewardChest(ClaimStep(id).Finish(), {}, {nullptr, [] { EventUpdated(); }},
                                      std::move(complete));
}

void DuelsManager::GetPassRewardSimple(std::string_view id, engine::Event<const SimpleReward*> complete) {
    ClaimStep(id).Send([complete = std::move(complete)](const JsonValue& reply) {
        if (IsRefused(reply)) return complete(nullptr);
        const SimpleReward reward(reply["reward"]);
        REPORT(DuelPassReward, reward);
        // The reward is a local object, so complete must not keep the pointer. It runs before
        // ApplyProfileAndTell, so it can't count on the new profile yet.
        complete(&reward);
        TakeNewLevel(reply);
        ApplyProfileAndTell(reply);
        EventUpdated();
    });
}

void DuelsManager::DuelExit() {
    // From here on, UpdateData may start a due reset by itself again.
    inDuel = false;
    if (IsResetDue()) DuelsReset();
}

void DuelsManager::DuelsReset(engine::Event<bool> complete) {
    // Only one reset runs at a time. A second caller is told at once that its reset didn't happen.
    if (isDuelsResetting) return complete(false);
    isDuelsResetting = true;
    // Keeps IsResetDue false until an update sends the flag again, so the same reset isn't started
    // twice.
    resetReady = false;
    auto former = std::exchange(enemiesList, {});
    // Listeners see an empty list while the request is pending.
    EventUpdated();
    Command("DuelsReset")
        .Send([former = std::move(former), complete = std::move(complete)](const JsonValue& reply) {
            if (const auto account = Account::Instance)
                account->duelsManager->TakeReset(reply, former, complete);
        });
}

void DuelsManager::TakeReset(const JsonValue& reply, std::vector<std::shared_ptr<DuelData>> former,
                             const engine::Event<bool>& complete) {
    // Cleared for refusals too, or DuelsReset would turn down all further resets.
    isDuelsResetting = false;
    if (IsRefused(reply)) {
        // Restore the old opponents, unless an update has brought new ones while the request was pending.
        if (enemiesList.empty()) enemiesList = std::move(former);
        complete(false);
        return EventUpdated();
    }
    ApplyProfileAndTell(reply);
    EventUpdated();
    if (const auto value = reply.Find("resetPrice")) {
        const foundation::PriceInfo price(*value);
        // A free reset, with a price of 0, isn't reported as a purchase.
        if (price.Value != 0) REPORT(InAppPurchase, "ResetArena", InAppPurchaseType::Accelerator, 1, price);
    }
    // Called last, once the new state has been applied and announced.
    complete(true);
}

}  // namespace net
