#include "net/requests/BattleRequests.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/campaign/CampaignGameResult.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StreamPlaybackSystem.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/account/AppEvents.h"
#include "net/account/Events.h"
#include "net/battles/HeroPlaces.h"
#include "net/battles/ProfileReplay.h"
#include "net/battles/ReplayInfoUtils.h"
#include "net/battles/ServerGameInfo.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/requests/Replies.h"
#include "net/tutorial/TutorialManager.h"

namespace net::ServerRequest {

using base::JsonValue;
using base::JsonWriter;
using battle::ReplayInfo;

namespace {

void WriteTutorialStep(JsonWriter& writer) {
    if (TutorialManager::IsTutorialActive())
        WriteProperty(writer, "tooltips", static_cast<int32_t>(TutorialManager::StepForTransaction));
}

Reward ReadReward(const JsonValue& reply, const char* key) {
    const auto reward = reply.Find(key);
    return reward ? Reward(SimpleReward(*reward)) : std::nullopt;
}

// Logs the error and returns false if the replay can't be read.
template <class Read>
bool TryRead(const Read& read) {
    try {
        read();
        return true;
    } catch (const std::exception& error) {
        base::LogError(fmt::format("The replay can't be read: {}", error.what()));
        return false;
    }
}

void TakeResult(const JsonValue& reply, const Reward& reward,
                const engine::Event<const Reward&, const Reward&>& callback) {
    const Reward adReward = ReadReward(reply, "rewardAD");
    ApplyProfile(reply);
    Events::EventAccountUpdated();
    callback(reward, adReward);
    if (const auto event = reply.Find("rateUs")) Events::EventRateUs(RateUsEvent(*event));
    const auto quests = reply.Find("newQuests");
    if (const auto account = Account::Instance; account && quests)
        account->campaign->UpdateFromNewQuests(*quests);
}

}  // namespace

void GetGameInfo(battle::GameType gameType, std::string_view questId,
                 engine::Event<std::shared_ptr<ServerGameInfo>> callback, bool updateSeed) {
    Command("GetGameInfo")
        .Add("questID", questId.empty() ? std::nullopt : std::optional(questId))
        .Add("gameType", base::EnumName(gameType))
        .Add("update", updateSeed ? std::nullopt : std::optional(false))
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            if (IsRefused(reply)) return callback(nullptr);
            // The profile is applied first, because battles also depend on the account.
            ApplyProfile(reply);
            callback(std::make_shared<ServerGameInfo>(reply));
        });
}

void BeginQuest(std::string_view questId, const battle::Configs& heroes,
                engine::Event<const std::string&> callback, Done refused) {
    Command("BeginQuest")
        .Add("questID", questId)
        .Write([&](JsonWriter& writer) { WriteHeroes(writer, heroes); })
        .Send([callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            if (refused && IsRefused(reply)) return refused();
            std::string gameId;
            GetString(reply, "gameID", gameId);
            callback(gameId);
        });
}

void CompleteQuest(const std::string& questId, const std::string& gameId, battle::QuestGame& game,
                   engine::Event<const Reward&, const Reward&> callback, Done refused) {
    const battle::CampaignGameResult result(game);
    const std::string log = game.GetSystem<battle::StreamPlaybackSystem>()->GetSerializedReplay();
    const bool isUnchecked = game.IsDebug || foundation::ApplicationSettings::IsQuestUnchecked();
    Command("CompleteQuest")
        .Add("questID", questId)
        .Add("gameID", gameId)
        .Write([&](JsonWriter& writer) {
            result.Serialize(writer);
            WriteTutorialStep(writer);
        })
        .Add("debug", isUnchecked ? std::optional(true) : std::nullopt)
        .Add("replay", log)
        .Write([&](JsonWriter& writer) { WriteHeroes(writer, game.CurrentFrame->heroes); })
        .Add("replayInfo", ReplayInfoUtils::SerializeReplayInfo(game, false, questId, gameId))
        .Send([callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            if (IsRefused(reply)) return refused();
            TakeResult(reply, ReadReward(reply, "reward").value_or(SimpleReward()), callback);
        });
}

void CompleteQuestDebug(std::string_view questId, std::string_view gameId, int32_t stars,
                        engine::Event<const Reward&, const Reward&> callback, Done refused) {
    Command("CompleteQuest")
        .Add("questID", questId)
        .Add("gameID", gameId)
        .Add("completionStatus", stars)
        .Write(WriteTutorialStep)
        .Add("debug", true)
        .Add("replay", "")
        .Write([](JsonWriter& writer) {
            WriteObject(writer, "statisticsData", [] {});
            WriteObject(writer, "boostersData", [] {});
            WriteArray(writer, "heroes", [] {});
        })
        .Send([callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            if (IsRefused(reply)) return refused();
            TakeResult(reply, ReadReward(reply, "reward"), callback);
        });
}

void CompleteQuestAD(std::string_view questId, engine::Event<const SimpleReward&> callback) {
    Command("CompleteQuestAD")
        .Add("questID", questId)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            if (IsRefused(reply)) return;
            if (const Reward reward = ReadReward(reply, "reward")) callback(*reward);
            ApplyProfile(reply);
            Events::EventAccountUpdated();
        });
}

void CompleteBonusQuest(std::string_view questId, Done callback) {
    Command("CompleteBonusQuest")
        .Add("questID", questId)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            if (const auto account = Account::Instance; account && !IsRefused(reply)) {
                account->bonusesManager->UpdateData(reply);
                Events::EventAccountUpdated();
            }
            callback();
        });
}

void GetReplay(std::shared_ptr<ReplayInfo> replay, Done callback) {
    const std::string replayId = replay->replayID.value_or("");
    Command("GetReplay")
        .Add("replayID", replayId)
        .Send([replay = std::move(replay), callback = std::move(callback)](const JsonValue& reply) {
            if (!TryRead([&] { replay->DeserializeAdditionalData(reply); }) || !replay->questInfo)
                replay->replay.reset();
            GetString(reply, "questId", replay->questID);
            callback();
        });
}

void GetSavedReplay(std::string_view replayId, engine::Event<std::shared_ptr<ReplayInfo>> callback) {
    Command("GetSavedReplay")
        .Add("replayID", replayId)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            std::shared_ptr<ReplayInfo> replay;
            if (const auto found = reply.Find("replay"))
                TryRead([&] { replay = ReplayInfo::CreateFromJson(*found); });
            callback(replay && replay->questInfo ? replay : nullptr);
        });
}

void GetProfileReplays(int32_t from, int32_t count,
                       engine::Event<const std::vector<ProfileReplay>&> callback) {
    Command("GetProfileReplays")
        .Add("from", from)
        .Add("count", count)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            std::vector<ProfileReplay> replays;
            GetArray(reply, "list", [&](JsonValue entry) { replays.emplace_back(entry); });
            callback(replays);
        });
}

void QuestGetHelpReplays(std::string_view questId, engine::Event<const Replays&> callback) {
    Command("QuestGetHelpReplays")
        .Add("questID", questId)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            Replays replays;
            GetArray(reply, "list", [&](JsonValue entry) {
                const auto replay = std::make_shared<ReplayInfo>();
                if (TryRead([&] { replay->DeserializeMainData(entry); })) replays.push_back(replay);
            });
            callback(replays);
        });
}

}  // namespace net::ServerRequest
