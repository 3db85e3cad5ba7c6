#pragma once

#include "battle/levels/GameType.h"

namespace engine {
class Transform;
}

namespace battle_host {

// Introductions that players see before their first battle of a mode.
class IWelcomeOverlays {
public:
    virtual ~IWelcomeOverlays() = default;

    // Creates the introduction as a child of "parent", unless the player has seen it before.
    virtual void Create(battle::GameType type, engine::Transform& parent) = 0;
};

}  // namespace battle_host
