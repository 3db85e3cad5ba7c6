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

// The same in two steps, for a battle whose id hasn't arrived yet: take the record now, pack it later.
std::shared_ptr<battle::ReplayInfo> TakeRecord(battle::QuestGame& game, const std::string& questId);
std::string Pack(const std::shared_ptr<battle::ReplayInfo>& record, const std::string& gameId);

}  // namespace net::ReplayInfoUtils
