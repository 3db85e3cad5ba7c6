#pragma once

#include "battle/stepping/EcsRoles.h"
#include "battle/world/GameFrame.h"

namespace battle {

// Lets the squad march, and halts it when a boss is in reach of one of its members.
class MoveSquadSystem : public IEcsSystem, public IEcsSimulateSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 5); }

    void Simulate(GameFrame& frame) override;

    // Whether a boss is in reach of a unit. The distance is measured from the unit's place in the squad to
    // the boss's edge, the angle from where the unit stands.
    static bool ScanBoss(GameFrame& frame, const EntityRef& entityRef, FP maxDistance, FP angle);

private:
    static bool ScanBoss(GameFrame& frame, const EntityRef& hero);
    // Whether a hero can hit a boss from its place in the squad. A boss near the gold carrier only halts the
    // squad if this is true. Otherwise nobody would attack it, and the squad would be stuck.
    static bool CanStrikeBoss(GameFrame& frame);
};

// The current position of a unit's place in the marching squad.
FPVector2 SquadPlace(GameFrame& frame, const EntityRef& entityRef);

}  // namespace battle
