#pragma once

#include <memory>
#include <string>

namespace battle {
class QuestGame;
class ReplayInfo;
}  // namespace battle

namespace net::ReplayInfoUtils {

// Returns the compressed record of a finished battle, as the server expects it.
std::string SerializeReplayInfo(battle::QuestGame& game, bool saveQuestInfo, const std::string& questId,
                                const std::string& gameId);

// The steps of SerializeReplayInfo(), for callers that keep the record or don't have the battle's id yet.
std::shared_ptr<battle::ReplayInfo> TakeRecord(battle::QuestGame& game, const std::string& questId);
std::string Pack(const std::shared_ptr<battle::ReplayInfo>& record, const std::string& gameId);

}  // namespace net::ReplayInfoUtils
