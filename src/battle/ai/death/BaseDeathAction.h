#pragma once

#include "battle/ai/actions/BaseAction.h"

namespace battle {

// The base of all deaths. Their high priority lets them run before the unit's other actions.
class BaseDeathAction : public BaseAction {
protected:
    BaseDeathAction(RegisteredType type, std::string_view actionName, const EntityRef& entityRef)
        : BaseAction(type, actionName, entityRef, 100, false, false) {}

    // Lets the unit's view play the death. If hideVisual is set, the body vanishes immediately.
    void ShowDeath(GameFrame& frame, bool hideVisual, bool frost = false) const;

    void State(base::Archive& ar) override;
};

}  // namespace battle
