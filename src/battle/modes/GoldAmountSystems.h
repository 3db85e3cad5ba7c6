#pragma once

#include "base/serialization/Archive.h"
#include "battle/modes/IGoldAmountSystem.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

class QuestGame;

// The gold of a campaign battle: a stock that enemies steal from.
class CampaignGoldAmountSystem : public IEcsSystem, public IGoldAmountSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    int32_t GetGoldAmount() const override;
    int32_t GetMaxGoldAmount() const override;

protected:
    Ptr<QuestGame> game;
};

// The gold of a bonus level: what its chests gave so far.
class CustomGoldAmountSystem : public CampaignGoldAmountSystem,
                               public IEcsInitializeSystem,
                               public base::SerializableState {
public:
    void Initialize() override;
    int32_t GetMaxGoldAmount() const override { return maxGoldAmount; }

protected:
    void State(base::Archive& ar) override { ar(maxGoldAmount); }

private:
    int32_t maxGoldAmount = 0;
};

}  // namespace battle
