#pragma once

#include "battle/modes/DebugCompletionStatus.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"

namespace battle {

// The stars of a campaign battle. They depend on the gold that is left, and on whether heroes have died.
class CampaignCompletionStatusSystem : public DebugCompletionStatus,
                                       public IEcsInitializeSystem,
                                       public IEcsFrameStart {
public:
    void Initialize() override;
    // Ends the battle when no gold is left.
    void FrameStart(GameFrame& frame) override;

protected:
    QuestCompletionStatus CalculateStatus() const override;

private:
    void StealGold(const StealGoldEvent& event);
    Subscriptions subscriptions;
};

}  // namespace battle
