/*
 * Sends the player's commands in the clan boss event and passes the replies on to the account and
 * the caller. A fight takes two commands: the first brings a game id, and the second returns it
 * with the replay and the result. The reply handlers don't capture the event. They copy the values
 * they need, and look the event up in the account if they have to change or report it.
 */
#include "battle/modes/clan_boss/ClanBossGameResult.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StreamPlaybackSystem.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/battles/ReplayInfoUtils.h"
#include "net/events/ClanBossEvent.h"
#include "net/requests/Replies.h"

namespace net {

using base::JsonValue;
using Payment = std::optional<SimpleReward>;

namespace {

// Returns the reply's "reward". If it has none, returns the sum of its "rewards".
Payment ReadReward(const JsonValue& reply) {
    Payment sum;
    // An empty "rewards" list still gives a reward, though an empty one. The sum must exist before
    // the loop below, which dereferences it.
    if (reply.Find("rewards")) sum.emplace();
    GetArray(reply, "rewards", [&](JsonValue part) { sum->Merge(SimpleReward(part)); });
    // This comes last, so that a single "reward" replaces the sum.
    GetObject(reply, "reward", [&](JsonValue reward) { sum = SimpleReward(reward); });
    return sum;
}

void ReportFight(const ClanBossEvent& boss, int32_t stars, const Payment& reward) {
    // Without tickets the fight counts as bought at ticketPrice, so this needs the number of
    // tickets from before the reply.
    if (boss.Tickets == 0)
        REPORT(InAppPurchase, "BossLife", InAppPurchaseType::Accelerator, 1, boss.ticketPrice);
    REPORT(CompleteBossFight, boss.BossLevel, stars != 0, reward.value_or(SimpleReward()));
}

}  // namespace

void ClanBossEvent::ClanBossBeginRequest(const battle::Configs& heroes,
                                         engine::Event<const std::string&, bool> callback) {
    Command("ClanBossBegin")
        .Write([&](base::JsonWriter& writer) { WriteHeroes(writer, heroes); })
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            // This happens for a refusal too. The callback learns of it from its second argument,
            // and gets an empty id if the reply has none.
            ApplyProfile(reply);
            std::string gameId;
            GetString(reply, "gameID", gameId);
            callback(gameId, IsRefused(reply));
            Events::EventAccountUpdated();
        });
}

bool ClanBossEvent::ClanBossCompleteRequest(const std::string& gameId, battle::QuestGame& game,
                                            ClaimCallback callback, engine::Event<> refused) {
    // An unclaimed reward also stops the request here, because State() then hides ACTIVE. Neither
    // callback is called in that case.
    if (State() != EventState::ACTIVE) return false;
    const battle::ClanBossGameResult result(game);
    const bool isUnchecked = foundation::ApplicationSettings::IsQuestUnchecked();
    Command("ClanBossComplete")
        .Add("gameID", gameId)
        .Add("replay", game.GetSystem<battle::StreamPlaybackSystem>()->GetSerializedReplay())
        .Add("debug", isUnchecked ? std::optional(true) : std::nullopt)
        .Write([&](base::JsonWriter& writer) { result.Serialize(writer); })
        .Add("replayInfo", ReplayInfoUtils::SerializeReplayInfo(game, false, "empty", gameId))
        .Send([stars = result.stars, callback = std::move(callback),
               refused = std::move(refused)](const JsonValue& reply) {
            // A refusal leaves early, so nothing is reported or applied.
            if (IsRefused(reply)) return refused();
            const Payment reward = ReadReward(reply);
            const auto account = Account::Instance;
            // Report the fight before applying the reply, which changes the number of tickets.
            if (account && account->clanBossEvent) ReportFight(*account->clanBossEvent, stars, reward);
            ApplyAndTell(reply);
            callback(reward);
        });
    return true;
}

void ClanBossEvent::RollRequest(bool isNeedReward, engine::Event<int32_t> callback) {
    Command("ClanBossRoll")
        .Add("isNeedReward", isNeedReward)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            if (const auto event = reply.Find("clanBossEvent")) {
                const auto account = Account::Instance;
                // The update comes before the callback, which can therefore already read the new
                // number of rolls left.
                if (account && account->clanBossEvent) account->clanBossEvent->UpdateData(*event);
                Events::EventAccountUpdated();
            }
            // A reply without "roll" doesn't call back at all.
            if (reply.Find("roll")) callback(GetInt(reply, "roll", int32_t{0}));
        });
}

void ClanBossEvent::GetMyRewardRequest(ClaimCallback callback) {
    // The level is copied now, because an update may change BossLevel before the reply arrives.
    // The callback also runs when there is no reward, but then nothing is reported.
    const auto report = [level = BossLevel, callback = std::move(callback)](const Payment& reward) {
        if (reward) REPORT(GetRewardClanBossEvent, level, *reward);
        callback(reward);
    };
    GameEvent::GetMyRewardRequest("ClanBossGetReward", {nullptr, report});
}

}  // namespace net
