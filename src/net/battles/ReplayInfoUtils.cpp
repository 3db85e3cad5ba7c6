/*
 * Turns a battle into compressed text for the server in two steps. TakeRecord() captures the game
 * and the account's data; Pack() adds the battle's id, serializes the record to JSON and
 * compresses it. Extra data such as the level has to be put on the record between the two, or the
 * text won't contain it.
 */
#include "net/battles/ReplayInfoUtils.h"

#include "base/json/JsonExtensions.h"
#include "base/serialization/Compressor.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/QuestGame.h"
#include "net/account/Account.h"
#include "net/survival/SurvivalManager.h"

namespace net::ReplayInfoUtils {

std::shared_ptr<battle::ReplayInfo> TakeRecord(battle::QuestGame& game, const std::string& questId) {
    auto record = std::make_shared<battle::ReplayInfo>(game, false);
    record->questID = questId;
    if (const auto& account = Account::Instance) {
        record->profileID = account->id;
        record->survivalPart.stage = account->survivalManager->stage;
    }
    return record;
}

std::string Pack(const std::shared_ptr<battle::ReplayInfo>& record, const std::string& gameId) {
    // The id is written into the caller's shared record, so it stays there after packing.
    record->gameId = gameId;
    base::JsonWriter writer;
    WriteObject(writer, [&] { record->Serialize(writer); });
    return base::Compressor::CompressToString(writer.ToString());
}

std::string SerializeReplayInfo(battle::QuestGame& game, bool saveQuestInfo, const std::string& questId,
                                const std::string& gameId) {
    const auto record = TakeRecord(game, questId);
    if (saveQuestInfo) record->questInfo = game.QuestInfo;
    return Pack(record, gameId);
}

}  // namespace net::ReplayInfoUtils
