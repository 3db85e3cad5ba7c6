#pragma once

#include "engine/types/Describe.h"

namespace engine {

class Animator;

// Game code that runs while an animator is in a state. Each animator has its own copy. If the code sets a
// parameter, this affects the transitions of the same step.
class StateBehaviour : public Object {
public:
    virtual void OnEnter(Animator&, int /*layer*/) {}
    // Called in each frame while the state plays.
    virtual void OnUpdate(Animator&, int /*layer*/) {}
    virtual void OnExit(Animator&, int /*layer*/) {}

private:
    ENGINE_CLASS(StateBehaviour, (Object))
};

}  // namespace engine
