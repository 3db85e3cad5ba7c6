/*
 * Rates a campaign battle by the share of the gold that is still held. Initialize() subscribes to
 * thefts, StealGold() lowers the total in the frame's statistics, and FrameStart() ends the battle
 * once that total is zero.
 */
#include "battle/modes/campaign/CampaignCompletionStatusSystem.h"

#include "battle/stepping/QuestGame.h"

namespace battle {

void CampaignCompletionStatusSystem::Initialize() {
    subscriptions.Add<&CampaignCompletionStatusSystem::StealGold>(game->Mediator(), this);
}

// The gold has to be set before the first frame, as InitializeCampaignGame() does, or the battle
// would end at once.
void CampaignCompletionStatusSystem::FrameStart(GameFrame& frame) {
    if (frame.statistics.goldAmount == 0) game->LS_CompleteGame();
}

QuestCompletionStatus CampaignCompletionStatusSystem::CalculateStatus() const {
    const GameFrame& frame = *game->CurrentFrame;
    if (frame.IsHeroesDied()) return QuestCompletionStatus::None;
    const FP share = FP(frame.statistics.goldAmount) / game->QuestInfo->Gold();
    // Adding a half rounds to the nearest percent: 2 of 3 gold give 67.
    const int32_t percent = (share * 100 + FP::_0_50).AsInt();
    if (percent >= game->QuestInfo->condition3Stars) {
        // A death costs the third star. Below this threshold the number of deaths no longer
        // matters, as long as the check for dead heroes above has passed.
        return frame.statistics.heroesDeathCount <= 0 ? QuestCompletionStatus::Star3
                                                      : QuestCompletionStatus::Star2;
    }
    if (percent >= 50) return QuestCompletionStatus::Star2;
    return percent >= 1 ? QuestCompletionStatus::Star1 : QuestCompletionStatus::None;
}

void CampaignCompletionStatusSystem::StealGold(const StealGoldEvent& event) {
    GameFrame& frame = *game->CurrentFrame;
    // Sent before the gold is taken away, so this is the number of stars before the theft.
    frame.Send(StarsCountChangedEvent{static_cast<int32_t>(GetCompletionStatus())});
    const int32_t left = frame.statistics.DecreaseGold(event.gold);
    // The gold is taken even without a valid GoldHero; only the event is left out.
    if (frame.GoldHero.IsValid()) frame.Send(GoldChangedEvent{frame.GoldHero, event.gold, left, -1});
}

}  // namespace battle
