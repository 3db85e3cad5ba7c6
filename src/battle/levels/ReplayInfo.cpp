/*
 * Builds the record of a battle by collecting results from the systems and the current frame of a
 * QuestGame. The constructor takes the seeds, status and replay for every game type, then the
 * squad and talents where they are recorded, and finally fills the one part that belongs to the
 * type. The level and the ids of quest, profile and game aren't set here.
 */
#include "battle/levels/ReplayInfo.h"

#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/Compressor.h"
#include "battle/combat/StartBuffSystem.h"
#include "battle/combat/abilities/HeroesCooldownSystem.h"
#include "battle/combat/abilities/SurvivalBoosters.h"
#include "battle/modes/CompleteGameByTimerSystem.h"
#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/modes/survival/SurvivalGameContinueSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {

ReplayInfo::ReplayInfo(QuestGame& game, bool saveFrame) : questType(game.QuestInfo->GetGameType()) {
    const auto random = game.GetSystem<RandomSystem>();
    seed = random->Seed;
    gameSeed = random->GameSeed;
    // Both members get the same number, the numeric value of the completion status.
    stars = completionStatus =
        static_cast<int32_t>(game.GetSystem<IEcsCompletionStatusSystem>()->GetCompletionStatus());
    replay = game.GetSystem<StreamPlaybackSystem>()->GetReplay();

    // Adventures don't record their squad.
    if (questType != GameType::adventure && questType != GameType::unknown) {
        heroesConfigs = game.CurrentFrame->heroes;
        playerTalentsData = game.GetSystem<StartBuffSystem>()->GetTalents(AgentType::Player);
    }
    switch (questType) {
        case GameType::arena:
            FillPvpPart(game);
            break;
        case GameType::survival:
            FillSurvivalPart(game);
            break;
        case GameType::clanBoss:
            // The order is that of the struct's fields: cooldown, then duration. Both are
            // integers, so the compiler wouldn't notice a swap.
            clanBossPart = {game.GetSystem<HeroesCooldownSystem>()->GetCooldownDuration(),
                            game.GetSystem<CompleteGameByTimerSystem>()->GameEndTime};
            break;
        case GameType::campaign:
        case GameType::bonus:
            campaignPart.statistics = game.CurrentFrame->statistics;
            break;
        case GameType::adventure:
        case GameType::unknown:
            break;
    }
    if (saveFrame) {
        // The state is binary, so it is compressed into a text that fits into a JSON string.
        base::BitStreamWriter writer;
        game.Write(writer);
        frame = base::Compressor::CompressToString(writer.GetSerializedData());
    }
}

void ReplayInfo::FillPvpPart(const QuestGame& game) {
    const GameFrame& frame = *game.CurrentFrame;
    const PvpGameCommonSystem& duel = *game.GetSystem<PvpGameCommonSystem>();
    // Derives the league from the level of the gold hero. A side without a config for its gold
    // hero gets the default league.
    const auto leagueOf = [&](const EntityRef& goldHero) {
        const auto config = frame.GetConfig(goldHero);
        return config ? Constants::GetGoldHeroLeague(config->level) : LeagueType{};
    };
    enemyTalentsData = game.GetSystem<StartBuffSystem>()->GetTalents(AgentType::Enemy);
    // The values follow the order of the fields in PvpReplayInfoPart, where the enemy comes before
    // the player. That is why Player1 precedes Player0.
    pvpPart = {leagueOf(frame.GoldHero),
               leagueOf(frame.EnemyGoldHero),
               duel.GetSnapshot(),
               duel.Player1,
               duel.Player0,
               duel.Result.winTeam,
               frame.HasSanta};
}

void ReplayInfo::FillSurvivalPart(const QuestGame& game) {
    const SurvivalBoosters& found = *game.GetSystem<SurvivalBoosters>();
    survivalPart.battleSeed = game.GetSystem<RandomSystem>()->BattleSeed;
    survivalPart.isTournament = found.IsTournament();
    survivalPart.boosters = found.BoostersSnapshot;
    survivalPart.checkpoint = game.GetSystem<SurvivalDistanceSystem>()->StartCheckpoint;
    // This is the one lookup here that allows for a missing system. isGemResurrect then stays
    // false.
    if (const auto choice = game.GetSystem<SurvivalGameContinueSystem>())
        survivalPart.isGemResurrect = choice->IsGemResurrect;
}

}  // namespace battle
