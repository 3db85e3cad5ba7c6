#pragma once

#include "battle/levels/GameType.h"

namespace engine {
class Transform;
}

namespace battle_host {

// What a player is told before his first battle of a kind.
class IWelcomeOverlays {
public:
    virtual ~IWelcomeOverlays() = default;

    // Below the battle's screen. Nothing comes when it was seen before.
    virtual void Create(battle::GameType type, engine::Transform& parent) = 0;
};

}  // namespace battle_host
