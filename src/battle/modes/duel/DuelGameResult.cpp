/*
 * Turns the state of a duel into the values that are reported: score, winner, stars and boosters.
 * The constructor copies everything it needs out of the battle, and Serialize only writes out
 * those members. The stars are set when the duel is completed, so a result built earlier has none
 * yet.
 */
#include "battle/modes/duel/DuelGameResult.h"

#include "base/json/JsonExtensions.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

DuelGameResult::DuelGameResult(const QuestGame& game) : boosters(game.GetSystem<BoostersSystem>()->Boosters) {
    const PvpGameCommonSystem& duel = *game.GetSystem<PvpGameCommonSystem>();
    completionStatus = static_cast<int32_t>(duel.GetCompletionStatus());
    winTeam = duel.Result.winTeam;
    const bool isPlayers = winTeam == 0;
    const Configs& squad = isPlayers ? game.CurrentFrame->heroes : game.CurrentFrame->enemies;
    const auto count = static_cast<float>(squad.Count());
    const auto dead =
        static_cast<float>(isPlayers ? duel.Result.heroDeathCountTeam0 : duel.Result.heroDeathCountTeam1);
    // The share of survivors fills the upper half of the scale. With five heroes and two lost, (5
    // - 2) * 0.5 / 5 + 0.5 gives 0.8, and with none lost it gives 1.
    score = (count - dead) * 0.5f / count + 0.5f;
}

void DuelGameResult::Serialize(base::JsonWriter& writer) const {
    WriteProperty(writer, "score", static_cast<double>(score));
    WriteProperty(writer, "winTeam", winTeam);
    WriteProperty(writer, "stars", completionStatus);
    WriteObject(writer, "boostersData", [&] { boosters.Serialize(writer); });
}

}  // namespace battle
