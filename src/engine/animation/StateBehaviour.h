#pragma once

#include "engine/types/Describe.h"

namespace engine {

class Animator;

// Code of the game that belongs to a state: described in the machine's file, a copy for each animator. It may
// set parameters, and the same step's transitions see them.
class StateBehaviour : public Object {
public:
    virtual void OnEnter(Animator&, int /*layer*/) {}
    // Each frame while the state plays.
    virtual void OnUpdate(Animator&, int /*layer*/) {}
    virtual void OnExit(Animator&, int /*layer*/) {}

private:
    ENGINE_CLASS(StateBehaviour, (Object))
};

}  // namespace engine
