#pragma once

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"

namespace foundation {

// Rewarded advertisements, and services that are started while the game loads.
class IAdsManagerBroker {
public:
    virtual ~IAdsManagerBroker() = default;

    virtual engine::Routine Initialize() = 0;
    virtual bool IsReady() = 0;
    // Whether the player has to watch an advertisement before a replay that shows how to win.
    virtual bool HasHintAD() = 0;
    // Calls "shown" once the player has watched the advertisement, or immediately if none is required.
    virtual void ShowTipsReplay(engine::Event<> shown) = 0;
    // Raised when IsReady() may have changed.
    virtual engine::Event<>& AvailableEvent() = 0;
    virtual void SocialManagerCreate() = 0;
};

}  // namespace foundation
