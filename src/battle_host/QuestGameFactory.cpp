#include "battle_host/QuestGameFactory.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "net/account/Account.h"
#include "net/battles/GameData.h"
#include "net/boosters/BoostersManager.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/survival/SurvivalManager.h"

using battle::ArenaType;
using battle::GameType;
using battle::QuestInfo;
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

// The event knows it when the battle's own information doesn't. Without either there is one to try.
std::shared_ptr<QuestInfo> FindBossLevel(const net::ClanBossEvent& event) {
    return QuestInfo::Deserialize(event.QuestInfo.empty()
                                      ? engine::Engine::Get().resources.ReadFile("clan_boss_test")
                                      : event.QuestInfo);
}

}  // namespace

Record CreateReplayInfoForCampaign(const std::string& questId, const net::ServerGameInfo& info) {
    return Make(questId, info);
}

Record CreateReplayInfoForSurvival(const std::string& questId, const net::ServerGameInfo& info) {
    Record record = Make(questId, info);
    CreateReplayInfoForSurvivalRestart(*record);
    return record;
}

void CreateReplayInfoForSurvivalRestart(battle::ReplayInfo& record) {
    const Account& account = *Account::Instance;
    const net::SurvivalManager& run = *account.survivalManager;
    record.playerTalentsData = account.gameData->GetTalentData();
    record.survivalPart.survivalInfo = run.survivalInfo;
    record.survivalPart.isGemResurrect = run.gemResurrection > 0;
    record.survivalPart.battleSeed = run.battleSeed;
    record.survivalPart.checkpoint = run.checkpoint;
    record.survivalPart.boosters = account.boostersManager->Configs;
}

Record CreateReplayInfoForBoss(const net::ServerGameInfo& info) {
    const net::ClanBossEvent& event = *Account::Instance->clanBossEvent;
    Record record = Make("empty", info);
    if (!record->questInfo) record->questInfo = FindBossLevel(event);
    record->questType = GameType::clanBoss;
    record->clanBossPart = {event.HeroAbilityCooldownSeconds, event.FightDurationSeconds};
    return record;
}

Record CreateReplayInfoForDuel(const net::DuelData& duel, const net::ServerGameInfo& info) {
    Record record = Make(duel.id, info);
    record->questInfo = QuestInfo::CreatePvpQuestInfo(duel.ny ? ArenaType::ArenaSnow : ArenaType::Random);
    record->questType = GameType::arena;
    record->enemyTalentsData = duel.gameData.GetTalentData();
    record->pvpPart.hasSanta = duel.ny;
    record->pvpPart.league0 = Account::Instance->duelsManager->League();
    record->pvpPart.league1 = duel.league;
    record->pvpPart.enemiesConfigs = duel.heroes;
    return record;
}

}  // namespace battle_host::QuestGameFactory
