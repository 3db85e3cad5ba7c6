/*
 * Collects the outcome of a campaign battle and writes it as JSON. The boosters and completion
 * status systems are used without a check, so both have to be in the game.
 */
#include "battle/modes/campaign/CampaignGameResult.h"

#include "base/json/JsonExtensions.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/modes/IGoldAmountSystem.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

CampaignGameResult::CampaignGameResult(const QuestGame& game)
    : statisticsData(game.CurrentFrame->statistics),
      boosters(game.GetSystem<BoostersSystem>()->Boosters),
      completionStatus(
          static_cast<int32_t>(game.GetSystem<IEcsCompletionStatusSystem>()->GetCompletionStatus())) {
    // The gold system is optional, and without it the field keeps its default.
    if (const auto stock = game.GetSystem<IGoldAmountSystem>())
        gold = stock->GoldProgressPercent(stock->GetGoldAmount());
}

void CampaignGameResult::Serialize(base::JsonWriter& writer) const {
    // A negative percentage is left out of the output.
    if (gold >= 0) WriteProperty(writer, "gold", gold);
    writer.Name("statisticsData");
    statisticsData.Serialize(writer);
    WriteObject(writer, "boostersData", [&] { boosters.Serialize(writer); });
    WriteProperty(writer, "completionStatus", completionStatus);
}

}  // namespace battle
