#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "battle/characters/Configs.h"
#include "battle/levels/GameType.h"
#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"
#include "net/account/SimpleReward.h"
#include "net/shell/IRewardScreens.h"

namespace battle {
class QuestGame;
class ReplayInfo;
struct Hero;
}  // namespace battle

namespace net {

class Chest;
class ChestInfo;
class Clan;
class ProfileFullInfo;
struct ProfileReplay;
struct RateUsEvent;
struct ServerGameInfo;

// Every command that the server knows. A call returns at once; the reply is applied to the account, and then
// told to the callback, inside a later frame. What is optional and absent isn't sent.
namespace ServerRequest {

using Done = engine::Event<>;
using Reward = std::optional<SimpleReward>;
using Clans = std::vector<std::shared_ptr<Clan>>;
using Replays = std::vector<std::shared_ptr<battle::ReplayInfo>>;

// The server's small store for the client.
void AddKeyValue(std::string_view key, int32_t value, engine::Event<base::JsonValue> callback = {});
void AddKeyValue(std::string_view key, int64_t value, engine::Event<base::JsonValue> callback = {});
void AddKeyValue(std::string_view key, std::string_view value, engine::Event<base::JsonValue> callback = {});
void AddKeyValue(std::string_view key, bool value, engine::Event<base::JsonValue> callback = {});

// Battles. Refused, they call back with null, with an empty id or list, or as they say.
void GetGameInfo(battle::GameType gameType, std::string_view questId,
                 engine::Event<std::shared_ptr<ServerGameInfo>> callback, bool updateSeed = true);
// Calls back with the battle's id, which its completion has to name.
void BeginQuest(std::string_view questId, const battle::Configs& heroes,
                engine::Event<const std::string&> callback);
// Calls back with the reward, and what an advertisement would add to it; refused it calls only the other one.
void CompleteQuest(const std::string& questId, const std::string& gameId, battle::QuestGame& game,
                   engine::Event<const Reward&, const Reward&> callback, Done refused = {});
// Without a battle. Only administrators may.
void CompleteQuestDebug(std::string_view questId, std::string_view gameId, int32_t stars,
                        engine::Event<const Reward&, const Reward&> callback = {}, Done refused = {});
void CompleteQuestAD(std::string_view questId, engine::Event<const SimpleReward&> callback);
void CompleteBonusQuest(std::string_view questId, Done callback = {});
// Adds level and commands to a record that came in a list.
void GetReplay(std::shared_ptr<battle::ReplayInfo> replay, Done callback);
void GetSavedReplay(std::string_view replayId, engine::Event<std::shared_ptr<battle::ReplayInfo>> callback);
// The player's own battles, the newest first.
void GetProfileReplays(int32_t from, int32_t count,
                       engine::Event<const std::vector<ProfileReplay>&> callback);
void QuestGetHelpReplays(std::string_view questId, engine::Event<const Replays&> callback);

// Chests, gifts and offers. ProcessChest shows the dialog first, then sends a finished request; the dialog's
// end is told in any case.
void ProcessChest(const std::string& request, Done close, Done open, OpenNextEnum next);
void OpenChest(const ChestInfo& chest, Done close = {}, Done open = {});
void OpenChestSimple(const ChestInfo& chest, engine::Event<const Chest*> callback);
// Calls back with the chest that follows, or null.
void CompleteChest(const Chest& chest, engine::Event<const Chest*> callback);
void BonusOpenChest(Done close = {});
void DuelsOpenChest(Done close = {});
void CampaignOpenChest(Done close = {});
void BuyChestKeys(int32_t count, Done callback = {});
void DailyRewardGet(int32_t index, engine::Event<base::JsonValue> callback);
void GetVersionReward(Done callback = {});
void ProcessOffer(engine::Event<const Chest&> callback = {});
void ClearOffers();
void GetStore(std::string_view currencyCode);

// Clans.
void ClanRating(int32_t skip, int32_t limit,
                engine::Event<const std::shared_ptr<Clan>&, const Clans&> callback);
void ClanGetTaskReward(engine::Event<const Reward&> callback);
void ClanDailyComplete(Done callback = {});
void ClanCreate(std::string_view name, std::string_view region, std::string_view emblem,
                std::string_view title, Done callback);
struct ClanSettings {
    std::optional<std::string> name{}, locale{}, emblem{}, title{};
    std::optional<int32_t> joinLevel{};
};
void ClanUpdateSettings(std::string_view clanId, const ClanSettings& settings, Done callback);
void ClanLeave(Done callback = {});
void ClanInvite(std::string_view profileId, std::string_view message, Done callback = {});
void ClanInviteRemove(std::string_view profileId, Done callback = {});
void ClanKick(std::string_view profileId, Done callback = {});
void ClanRank(std::string_view profileId, bool isUp, Done callback = {});
void ClanSetLeader(std::string_view profileId, Done callback = {});
void ClanGetOpen(engine::Event<const Clans&> callback, std::optional<std::string> region = {});
// Calls back with the server's result, or the code of its refusal.
void ClanJoin(std::string_view clanId, engine::Event<int32_t> callback);
void ClanNotice(std::string_view message);

// The player, his heroes, tasks, cups and settings.
void GetFullProfile(std::string_view userId, engine::Event<std::shared_ptr<ProfileFullInfo>> callback);
// Calls back with 0, or why the name can't be had.
void SetName(const std::string& name, engine::Event<int32_t> callback);
void ChangeLocale(Done callback = {});
void SetPushEnabled(bool isEnabled);
void DeleteAccount(Done callback = {});
void CancelDelete(Done callback = {});
void SendReview(std::string_view message, int32_t rate, const RateUsEvent* event = nullptr);
void UpdateTooltipState(int32_t state, Done callback = {});
void UnlockHero(std::shared_ptr<battle::Hero> hero, Done callback, Done refused = {});
void UpgradeHero(std::shared_ptr<battle::Hero> hero, const foundation::PriceInfo& price,
                 int32_t additionalGold, int32_t requiredGems, Done callback);
void CompleteTask(std::string_view taskId, Done callback = {});
void CompleteCup(CupNameEnum cup, Done callback = {});
void CompleteCupConditions();

// For testers and administrators.
void GoToTheFuture(int64_t seconds, Done callback = {});
void PLZGiveMeTheMoney(int32_t gold, int32_t gems, int32_t stars, Done callback = {});
void CompleteAllTasks();
void ResetAllTasks();
// Calls back with another player's log-in and password.
void GetAuthData(std::string_view accountId, engine::Event<const std::string&, const std::string&> callback,
                 Done refused = {});

}  // namespace ServerRequest
}  // namespace net
