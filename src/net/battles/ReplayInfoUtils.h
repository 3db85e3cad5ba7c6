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

// These two are the steps of SerializeReplayInfo(): the battle's id may arrive after the record was taken.
std::shared_ptr<battle::ReplayInfo> TakeRecord(battle::QuestGame& game, const std::string& questId);
std::string Pack(const std::shared_ptr<battle::ReplayInfo>& record, const std::string& gameId);

}  // namespace net::ReplayInfoUtils
