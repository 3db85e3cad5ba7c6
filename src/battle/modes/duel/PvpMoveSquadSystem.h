#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/AgentController.h"
#include "battle/world/EntityRef.h"

namespace battle {

// Lets one side of a duel march until one of its units has an enemy in reach.
class PvpMoveSquadSystem : public IEcsSystem, public IEcsSimulateSystem, public base::SerializableState {
public:
    explicit PvpMoveSquadSystem(AgentType type) : type(type) {}

    void Simulate(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override { ar.Byte(type); }

private:
    static bool SeesEnemy(GameFrame& frame, const EntityRef& unit);

    AgentType type;
};

// These two only differ in priority: the player's side decides first.
class PvpMoveHeroesSquadSystem : public PvpMoveSquadSystem {
public:
    using PvpMoveSquadSystem::PvpMoveSquadSystem;
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 4); }
};

class PvpMoveEnemiesSquadSystem : public PvpMoveSquadSystem {
public:
    using PvpMoveSquadSystem::PvpMoveSquadSystem;
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 5); }
};

}  // namespace battle
