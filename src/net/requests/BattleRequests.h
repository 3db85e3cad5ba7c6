#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "battle/characters/Configs.h"
#include "battle/levels/GameType.h"
#include "net/requests/Callbacks.h"

namespace battle {
class QuestGame;
class ReplayInfo;
}  // namespace battle

namespace net {

struct ProfileReplay;
struct ServerGameInfo;

namespace ServerRequest {

using Replays = std::vector<std::shared_ptr<battle::ReplayInfo>>;

// Commands for battles. Unless noted otherwise, callbacks get null, or an empty id or list, if refused.
void GetGameInfo(battle::GameType gameType, std::string_view questId,
                 engine::Event<std::shared_ptr<ServerGameInfo>> callback, bool updateSeed = true);
// Calls back with the id of the battle, which CompleteQuest() needs. If the server refuses, "refused" is
// called instead, if it is set.
void BeginQuest(std::string_view questId, const battle::Configs& heroes,
                engine::Event<const std::string&> callback, Done refused = {});
// Calls back with the reward, and with the extra reward for watching an advertisement. If the server refuses,
// only "refused" is called.
void CompleteQuest(const std::string& questId, const std::string& gameId, battle::QuestGame& game,
                   engine::Event<const Reward&, const Reward&> callback, Done refused = {});
// Completes a quest without a battle. Only administrators can do this.
void CompleteQuestDebug(std::string_view questId, std::string_view gameId, int32_t stars,
                        engine::Event<const Reward&, const Reward&> callback = {}, Done refused = {});
void CompleteQuestAD(std::string_view questId, engine::Event<const SimpleReward&> callback);
void CompleteBonusQuest(std::string_view questId, Done callback = {});
// Loads the missing parts of a replay from a list: its level and the player's commands.
void GetReplay(std::shared_ptr<battle::ReplayInfo> replay, Done callback);
void GetSavedReplay(std::string_view replayId, engine::Event<std::shared_ptr<battle::ReplayInfo>> callback);
// The player's own battles, the newest first.
void GetProfileReplays(int32_t from, int32_t count,
                       engine::Event<const std::vector<ProfileReplay>&> callback);
void QuestGetHelpReplays(std::string_view questId, engine::Event<const Replays&> callback);

}  // namespace ServerRequest
}  // namespace net
