/*
 * Gathers the outcome of a clan boss battle from the current frame and the game's systems, and
 * writes it as JSON.
 */
#include "battle/modes/clan_boss/ClanBossGameResult.h"

#include "base/json/JsonExtensions.h"
#include "battle/combat/CombatLogSystem.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

// The boosters, combat log and completion status systems are used without a check, so they have to
// be in the game. The shift drops the 16 fraction bits of the damage: a raw value of 163840, which
// is 2.5, becomes 2.
ClanBossGameResult::ClanBossGameResult(const QuestGame& game)
    : statisticsData(game.CurrentFrame->statistics),
      boosters(game.GetSystem<BoostersSystem>()->Boosters),
      stars(static_cast<int32_t>(game.GetSystem<IEcsCompletionStatusSystem>()->GetCompletionStatus())),
      damage(game.GetSystem<CombatLogSystem>()->ClanBossDamageAmount.RawValue >> 16) {}

void ClanBossGameResult::Serialize(base::JsonWriter& writer) const {
    WriteObject(writer, "boostersData", [&] { boosters.Serialize(writer); });
    WriteProperty(writer, "damage", damage);
    WriteProperty(writer, "stars", stars);
    writer.Name("statisticsData");
    statisticsData.Serialize(writer);
}

}  // namespace battle
