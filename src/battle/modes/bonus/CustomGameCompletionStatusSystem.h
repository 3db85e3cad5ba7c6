#pragma once

#include "battle/modes/DebugCompletionStatus.h"

namespace battle {

class CustomGoldAmountSystem;

// The stars of a bonus level, which depend on the gold of its chests.
class CustomGameCompletionStatusSystem : public DebugCompletionStatus,
                                         public IEcsInitializeSystem,
                                         public IEcsEntityDestroySystem {
public:
    void Inject(Injector& inject) override;
    void Initialize() override;
    void OnEntityDestroy(const EntityRef& entityRef) override;

protected:
    void State(base::Archive& ar) override;
    QuestCompletionStatus CalculateStatus() const override;

private:
    void LS_IncreaseGold(const EntityRef& entityRef, int32_t gold);

    Ptr<CustomGoldAmountSystem> goldAmountSystem;
    bool isBonusLevel = false;
};

}  // namespace battle
