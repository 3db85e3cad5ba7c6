#pragma once

#include "battle/combat/abilities/ManaSystem.h"

namespace battle {

// The energy of the other side of a duel. Needs a class of its own, because systems are found by their class.
class EnemyManaSystem : public ManaSystem {
public:
    using ManaSystem::ManaSystem;
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 3); }
};

}  // namespace battle
