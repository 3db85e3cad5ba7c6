#pragma once

#include "battle/ai/death/BaseDeathAction.h"

namespace battle {

// A cold or frozen unit shatters. Nobody gets anything for it.
class FrostDeathAction : public BaseDeathAction {
public:
    explicit FrostDeathAction(const EntityRef& entityRef)
        : BaseDeathAction(RegisteredType::FrostDeathAction, "FrostDeath", entityRef) {}

    void OnStartRunning(GameFrame& frame) override;
};

}  // namespace battle
