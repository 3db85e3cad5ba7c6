#pragma once

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"

namespace foundation {

// Rewarded advertisements, and the services that start with the program.
class IAdsManagerBroker {
public:
    virtual ~IAdsManagerBroker() = default;

    virtual engine::Routine Initialize() = 0;
    virtual bool IsReady() = 0;
    // Whether one has to be seen before a replay that shows how to win.
    virtual bool HasHintAD() = 0;
    // Calls back when it was seen, or at once when none has to be.
    virtual void ShowTipsReplay(engine::Event<> shown) = 0;
    // Whether one can be seen has changed.
    virtual engine::Event<>& AvailableEvent() = 0;
    virtual void SocialManagerCreate() = 0;
};

}  // namespace foundation
