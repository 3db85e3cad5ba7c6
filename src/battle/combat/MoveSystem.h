#pragma once

#include "battle/stepping/EcsSystems.h"
#include "battle/world/MoveComponent.h"
#include "battle/world/TransformComponent.h"

namespace battle {

// Moves and turns every unit toward its targets of the step before.
class NotParallelMoveSystem : public IEcsSystem, public IEcsSimulateSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::High, 7); }

    void Simulate(GameFrame& frame) override;

    // One step of one unit.
    static void SimulateMove(MoveComponent& move, TransformComponent& transform);
    static void SimulateTurn(MoveComponent& move, TransformComponent& transform);
};

// The same for battles with the multithreading flag. Handing the work to threads costs far more than doing
// it.
class ParallelMoveSystem : public NotParallelMoveSystem {};

}  // namespace battle
