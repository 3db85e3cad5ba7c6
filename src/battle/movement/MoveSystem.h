#pragma once

#include "battle/stepping/EcsRoles.h"
#include "battle/world/MoveComponent.h"
#include "battle/world/TransformComponent.h"

namespace battle {

// Moves and turns every unit toward the targets that were set in the previous step.
class MoveSystem : public IEcsSystem, public IEcsSimulateSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::High, 7); }

    void Simulate(GameFrame& frame) override;

    // These two compute one step of a unit.
    static void SimulateMove(MoveComponent& move, TransformComponent& transform);
    static void SimulateTurn(MoveComponent& move, TransformComponent& transform);
};

// The movement of battles without and with the multithreading flag. They do the same: handing the work to
// threads costs far more than doing it.
class NotParallelMoveSystem : public MoveSystem {};
class ParallelMoveSystem : public MoveSystem {};

}  // namespace battle
