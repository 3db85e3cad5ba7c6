/*
 * Reads campaign gold afresh at each call, from the frame's statistics and the level, while a
 * bonus level computes its maximum once, from the enemies present at initialization.
 */
#include "battle/modes/GoldAmountSystems.h"

#include "battle/modes/Constants.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

void CampaignGoldAmountSystem::Inject(Injector& inject) { inject(game); }

int32_t CampaignGoldAmountSystem::GetGoldAmount() const { return game->CurrentFrame->statistics.goldAmount; }
int32_t CampaignGoldAmountSystem::GetMaxGoldAmount() const { return game->QuestInfo->Gold(); }

void CustomGoldAmountSystem::Initialize() {
    maxGoldAmount = Constants::CalculateChestsGold(game->CurrentFrame->enemies);
}

}  // namespace battle
