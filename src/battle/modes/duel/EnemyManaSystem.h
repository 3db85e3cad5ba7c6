#pragma once

#include "battle/combat/abilities/ManaSystem.h"

namespace battle {

// The energy of the other side of a duel. Has a class of its own, so that other systems can find it.
class EnemyManaSystem : public ManaSystem {
public:
    using ManaSystem::ManaSystem;
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 3); }
};

}  // namespace battle
