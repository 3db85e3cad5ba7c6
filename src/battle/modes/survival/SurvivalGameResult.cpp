/*
 * Takes a snapshot of a run's progress and writes it as JSON. The values are read once in the
 * constructor, so later changes in the game need a new result.
 */
#include "battle/modes/survival/SurvivalGameResult.h"

#include "base/json/JsonExtensions.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

// Needs a game that has a current frame and both systems. The distance includes the part before
// the starting checkpoint.
SurvivalGameResult::SurvivalGameResult(const QuestGame& game)
    : complete(game.IsComplete()),
      distance(game.GetSystem<SurvivalDistanceSystem>()->CurrentDistanceInt()),
      checkpoint(game.GetSystem<SurvivalDistanceSystem>()->GetCurrentCheckpoint()),
      gemResurrect(game.CurrentFrame->statistics.gemResurrect),
      boosters(game.GetSystem<BoostersSystem>()->Boosters) {}

void SurvivalGameResult::Serialize(base::JsonWriter& writer) const {
    WriteProperty(writer, "complete", complete);
    WriteProperty(writer, "distance", distance);
    WriteProperty(writer, "checkpoint", checkpoint);
    WriteProperty(writer, "gemResurrect", gemResurrect);
    // The boosters write their own properties inside this nested object.
    WriteObject(writer, "boostersData", [&] { boosters.Serialize(writer); });
}

}  // namespace battle
