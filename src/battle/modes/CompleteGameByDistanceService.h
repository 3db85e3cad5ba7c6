#pragma once

#include "base/serialization/Archive.h"
#include "battle/Math.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

class QuestGame;

// Ends the battle when the squad has reached the end of the level.
class CompleteGameByDistanceService : public IEcsSystem,
                                      public IEcsFrameStart,
                                      public base::SerializableState {
public:
    // How far beyond the level's distance the squad has to march.
    static constexpr FP delta = 5;

    explicit CompleteGameByDistanceService(FP distance) : distance(distance) {}

    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 3); }
    void Inject(Injector& inject) override;
    void FrameStart(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override { ar(distance); }

private:
    Ptr<QuestGame> game;
    FP distance;
};

}  // namespace battle
