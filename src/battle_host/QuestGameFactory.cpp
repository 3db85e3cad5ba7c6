#include "battle_host/QuestGameFactory.h"

#include "net/account/Account.h"
#include "net/battles/GameData.h"

using net::Account;

namespace battle_host::QuestGameFactory {
namespace {

Record Make(const std::string& questId, const net::ServerGameInfo& info) {
    auto record = std::make_shared<battle::ReplayInfo>();
    record->questID = questId;
    record->seed = info.seed;
    record->gameSeed = info.gameSeed;
    record->playerTalentsData = Account::Instance->gameData->GetTalentData();
    record->questInfo = info.questInfo;
    if (info.questInfo) record->questType = info.questInfo->questType;
    return record;
}

}  // namespace

Record CreateReplayInfoForCampaign(const std::string& questId, const net::ServerGameInfo& info) {
    return Make(questId, info);
}

}  // namespace battle_host::QuestGameFactory
