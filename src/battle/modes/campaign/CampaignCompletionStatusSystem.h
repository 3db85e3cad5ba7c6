#pragma once

#include "battle/modes/DebugCompletionStatus.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"

namespace battle {

// The stars of a campaign battle: by the gold that is left and by the heroes that never fell.
class CampaignCompletionStatusSystem : public DebugCompletionStatus,
                                       public IEcsInitializeSystem,
                                       public IEcsFrameStart {
public:
    void Initialize() override;
    // Without gold the battle is lost.
    void FrameStart(GameFrame& frame) override;

protected:
    QuestCompletionStatus CalculateStatus() const override;

private:
    void StealGold(const StealGoldEvent& event);
    Subscriptions subscriptions;
};

}  // namespace battle
