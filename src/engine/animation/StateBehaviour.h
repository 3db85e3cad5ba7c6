#pragma once

#include "engine/types/Describe.h"

namespace engine {

class Animator;

// Game code for a state. The machine's file describes it, and each animator has a copy. Parameters that it
// sets already affect the transitions in the same step.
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
