#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

class QuestGame;

// Ends the battle when its time is over, and counts down the seconds.
class CompleteGameByTimerSystem : public IEcsSystem,
                                  public IEcsFrameStart,
                                  public IEcsSimulateSystem,
                                  public base::SerializableState {
public:
    explicit CompleteGameByTimerSystem(int32_t seconds);

    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 3); }
    void Inject(Injector& inject) override;
    void FrameStart(GameFrame& frame) override;
    void Simulate(GameFrame& frame) override;

    // The steps that are left.
    int32_t CurrentTick;
    // The time limit of the battle, in seconds.
    int32_t GameEndTime;

protected:
    void State(base::Archive& ar) override { ar(CurrentTick, GameEndTime); }

private:
    Ptr<QuestGame> game;
};

}  // namespace battle
