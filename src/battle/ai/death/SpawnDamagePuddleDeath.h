#pragma once

#include <string>

#include "battle/ai/death/BaseDeathAction.h"

namespace battle {

// A death that leaves a puddle. The dead unit stays in the battle until the squad has passed it.
class SpawnDamagePuddleDeath : public BaseDeathAction {
public:
    explicit SpawnDamagePuddleDeath(const EntityRef& entityRef)
        : BaseDeathAction(RegisteredType::SpawnDamagePuddleDeath, "SpawnDamagePuddleDeath", entityRef) {}

    void OnStartRunning(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override;

private:
    void SpawnPuddle(GameFrame& frame) const;

    std::string spawnEntity;
    // The level of the puddle. If negative, the puddle gets the unit's level.
    int32_t level = 0;
    int32_t aliveTime = 0;
    bool aliveLimit = false;
};

}  // namespace battle
