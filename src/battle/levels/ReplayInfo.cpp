#include "battle/levels/ReplayInfo.h"

#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/Compressor.h"
#include "battle/combat/StartBuffSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {

ReplayInfo::ReplayInfo(QuestGame& game, bool saveFrame) : questType(game.QuestInfo->GetGameType()) {
    const auto random = game.GetSystem<RandomSystem>();
    seed = random->Seed;
    gameSeed = random->GameSeed;
    stars = completionStatus =
        static_cast<int32_t>(game.GetSystem<IEcsCompletionStatusSystem>()->GetCompletionStatus());
    replay = game.GetSystem<StreamPlaybackSystem>()->GetReplay();

    // Adventures don't record their squad.
    if (questType == GameType::campaign || questType == GameType::bonus) {
        heroesConfigs = game.CurrentFrame->heroes;
        playerTalentsData = game.GetSystem<StartBuffSystem>()->GetTalents(AgentType::Player);
        campaignPart.statistics = game.CurrentFrame->statistics;
    }
    if (saveFrame) {
        base::BitStreamWriter writer;
        game.Write(writer);
        frame = base::Compressor::CompressToString(writer.GetSerializedData());
    }
}

}  // namespace battle
