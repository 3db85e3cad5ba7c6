#include "net/battles/ReplayInfoUtils.h"

#include "base/json/JsonExtensions.h"
#include "base/serialization/Compressor.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/QuestGame.h"
#include "net/account/Account.h"

namespace net::ReplayInfoUtils {

std::string SerializeReplayInfo(battle::QuestGame& game, bool saveQuestInfo, const std::string& questId,
                                const std::string& gameId) {
    battle::ReplayInfo record(game, false);
    record.questID = questId;
    record.gameId = gameId;
    if (Account::Instance) record.profileID = Account::Instance->id;
    if (saveQuestInfo) record.questInfo = game.QuestInfo;
    base::JsonWriter writer;
    WriteObject(writer, [&] { record.Serialize(writer); });
    return base::Compressor::CompressToString(writer.ToString());
}

}  // namespace net::ReplayInfoUtils
