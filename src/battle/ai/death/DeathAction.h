#pragma once

#include "battle/ai/death/BaseDeathAction.h"

namespace battle {

// The ordinary death. The heroes get the rewards in the unit's configuration, such as a booster.
class DeathAction : public BaseDeathAction {
public:
    explicit DeathAction(const EntityRef& entityRef)
        : BaseDeathAction(RegisteredType::DeathAction, "Death", entityRef) {}

    void OnStartRunning(GameFrame& frame) override;
};

}  // namespace battle
