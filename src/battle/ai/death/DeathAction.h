#pragma once

#include "battle/ai/death/BaseDeathAction.h"

namespace battle {

// The unit leaves the battle, and the heroes get what its configuration promises for that.
class DeathAction : public BaseDeathAction {
public:
    explicit DeathAction(const EntityRef& entityRef)
        : BaseDeathAction(RegisteredType::DeathAction, "Death", entityRef) {}

    void OnStartRunning(GameFrame& frame) override;
};

}  // namespace battle
