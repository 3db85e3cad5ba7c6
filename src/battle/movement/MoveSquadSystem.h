#pragma once

#include "battle/stepping/EcsRoles.h"
#include "battle/world/GameFrame.h"

namespace battle {

// Lets the squad march, and halts it when a boss is in reach of one of its members.
class MoveSquadSystem : public IEcsSystem, public IEcsSimulateSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 5); }

    void Simulate(GameFrame& frame) override;

    // Whether an enemy boss lies within a distance of the unit's place in the squad, and in the sector that
    // the unit looks into from where it stands. The distance counts from the boss's edge.
    static bool ScanBoss(GameFrame& frame, const EntityRef& entityRef, FP maxDistance, FP angle);

private:
    static bool ScanBoss(GameFrame& frame, const EntityRef& hero);
    // Whether a hero can hit a boss from its place in the squad. When only the gold carrier is close to a
    // boss, the squad marches on until this is true: otherwise it would halt for ever.
    static bool CanStrikeBoss(GameFrame& frame);
};

// A unit's place in its squad, on the ground.
FPVector2 SquadPlace(GameFrame& frame, const EntityRef& entityRef);

}  // namespace battle
