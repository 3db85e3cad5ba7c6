/*
 * Builds the records from which battles are created, one function for each kind of battle. Make()
 * copies what all kinds share: the quest, the seeds and the player's talents. The other functions
 * then add the part for their mode from the account's managers, and the boss and duel versions
 * also replace the quest type. Nothing is sent to the server here; its reply comes in as an
 * argument.
 */
#include "battle_host/QuestGameFactory.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "net/account/Account.h"
#include "net/battles/GameData.h"
#include "net/boosters/BoostersManager.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/survival/SurvivalManager.h"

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
    // Without quest info the type keeps the record's default, so a caller that supplies the info
    // itself must set the type too.
    if (info.questInfo) record->questType = info.questInfo->questType;
    return record;
}

}  // namespace

Record CreateReplayInfoForCampaign(const std::string& questId, const net::ServerGameInfo& info) {
    return Make(questId, info);
}

Record CreateReplayInfoForSurvival(const std::string& questId, const net::ServerGameInfo& info) {
    Record record = Make(questId, info);
    // A first start and a restart share this step, so both read the state of the run in the same
    // way.
    CreateReplayInfoForSurvivalRestart(*record);
    return record;
}

// Refreshes only the survival part, in place. The quest, seeds and talents from Make() stay as
// they were, while the stage, checkpoint, battle seed and boosters follow the run as it stands
// now.
void CreateReplayInfoForSurvivalRestart(battle::ReplayInfo& record) {
    const Account& account = *Account::Instance;
    const net::SurvivalManager& runs = *account.survivalManager;
    record.survivalPart.survivalInfo = runs.survivalInfo;
    // With gemResurrection at 1 this is true, at 0 false. NetworkBroker::NoGemsForResurrection()
    // answers the opposite from the same number.
    record.survivalPart.isGemResurrect = runs.gemResurrection > 0;
    record.survivalPart.battleSeed = runs.battleSeed;
    record.survivalPart.checkpoint = runs.checkpoint;
    record.survivalPart.stage = runs.stage;
    record.survivalPart.isTournament = net::BoostersManager::IsSurvivalTournament() ? 1 : 0;
    record.survivalPart.boosters = account.boostersManager->Configs;
}

Record CreateReplayInfoForBoss(const net::ServerGameInfo& info) {
    const net::ClanBossEvent& event = *Account::Instance->clanBossEvent;
    Record record = Make("empty", info);
    // The quest info comes from the first source that has it: the server's reply, then the clan
    // boss event, then the resource file.
    if (!record->questInfo)
        record->questInfo = battle::QuestInfo::Deserialize(
            event.QuestInfo.empty() ? engine::Engine::Get().resources.ReadFile("clan_boss_test")
                                    : event.QuestInfo);
    // Set after Make(), which leaves the type alone when the reply has no quest info and otherwise
    // copies the type from it.
    record->questType = battle::GameType::clanBoss;
    record->clanBossPart.heroAbilityCooldown = event.HeroAbilityCooldownSeconds;
    record->clanBossPart.gameDurationSeconds = event.FightDurationSeconds;
    return record;
}

Record CreateReplayInfoForDuel(const net::DuelData& duel, const net::ServerGameInfo& info) {
    using battle::ArenaType;
    Record record = Make(duel.id, info);
    // Replaces any quest info from the reply, because a duel is described by its arena alone. The
    // flag that picks the snowy arena also sets hasSanta below.
    record->questInfo =
        battle::QuestInfo::CreatePvpQuestInfo(duel.ny ? ArenaType::ArenaSnow : ArenaType::Random);
    record->questType = battle::GameType::arena;
    record->enemyTalentsData = duel.gameData.GetTalentData();
    record->pvpPart.hasSanta = duel.ny;
    // Index 0 is the player's league and index 1 the opponent's.
    record->pvpPart.league0 = Account::Instance->duelsManager->League();
    record->pvpPart.league1 = duel.league;
    record->pvpPart.enemiesConfigs = duel.heroes;
    return record;
}

}  // namespace battle_host::QuestGameFactory
