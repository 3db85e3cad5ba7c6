#pragma once

#include <string>

namespace battle {
class QuestGame;
}

namespace net::ReplayInfoUtils {

// The packed record of a finished battle, as the server gets it.
std::string SerializeReplayInfo(battle::QuestGame& game, bool saveQuestInfo, const std::string& questId,
                                const std::string& gameId);

}  // namespace net::ReplayInfoUtils
