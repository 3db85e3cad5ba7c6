#pragma once

#include "battle/ai/death/BaseDeathAction.h"

namespace battle {

// The death of a cold or frozen unit, which shatters. The heroes get no rewards.
class FrostDeathAction : public BaseDeathAction {
public:
    explicit FrostDeathAction(const EntityRef& entityRef)
        : BaseDeathAction(RegisteredType::FrostDeathAction, "FrostDeath", entityRef) {}

    void OnStartRunning(GameFrame& frame) override;
};

}  // namespace battle
