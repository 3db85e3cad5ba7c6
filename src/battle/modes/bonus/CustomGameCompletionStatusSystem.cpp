/*
 * Counts the gold of destroyed entities in a bonus level and turns the total into stars.
 * Initialize() fixes whether the quest is a bonus quest, and OnEntityDestroy() relies on that flag
 * before it adds gold and sends the events. CalculateStatus() compares the total in the frame's
 * statistics with the maximum from the gold amount system.
 */
#include "battle/modes/bonus/CustomGameCompletionStatusSystem.h"

#include "battle/modes/GoldAmountSystems.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

void CustomGameCompletionStatusSystem::Inject(Injector& inject) {
    DebugCompletionStatus::Inject(inject);
    inject(goldAmountSystem);
}

void CustomGameCompletionStatusSystem::Initialize() { isBonusLevel = game->QuestInfo->IsBonusQuest(); }

void CustomGameCompletionStatusSystem::OnEntityDestroy(const EntityRef& entityRef) {
    const EntityConfig& config = *game->CurrentFrame->GetConfig(entityRef);
    // A fraction of gold is rounded up, so 2.1 counts as 3.
    if (isBonusLevel && config.IsContainGold())
        LS_IncreaseGold(entityRef, FPMath::CeilToInt(config.GetGoldAmountFP()));
}

void CustomGameCompletionStatusSystem::LS_IncreaseGold(const EntityRef& entityRef, int32_t gold) {
    GameFrame& frame = *game->CurrentFrame;
    const int32_t amount = frame.statistics.IncreaseGold(gold);
    frame.Send(GoldChangedEvent{entityRef, gold, amount, 1});
    // Has to follow IncreaseGold(), so that the new gold is in the statistics when the status is
    // asked for.
    frame.Send(StarsCountChangedEvent{static_cast<int32_t>(GetCompletionStatus())});
}

QuestCompletionStatus CustomGameCompletionStatusSystem::CalculateStatus() const {
    const StatisticsData& statistics = game->CurrentFrame->statistics;
    const int32_t most = goldAmountSystem->GetMaxGoldAmount();
    if (statistics.goldAmount == most) {
        // Deaths cost a star only outside a bonus level.
        return isBonusLevel || statistics.heroesDeathCount <= 0 ? QuestCompletionStatus::Star3
                                                                : QuestCompletionStatus::Star2;
    }
    // The half is an integer division: with a maximum of 7 it is 3, so 4 gold give two stars and 3
    // give one.
    if (statistics.goldAmount > most / 2) return QuestCompletionStatus::Star2;
    return statistics.goldAmount > 0 ? QuestCompletionStatus::Star1 : QuestCompletionStatus::None;
}

void CustomGameCompletionStatusSystem::State(base::Archive& ar) {
    ar(isBonusLevel);
    DebugCompletionStatus::State(ar);
}

}  // namespace battle
