#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

// A gold hero's bubble: no hit hurts it for a while.
struct BubbleEffect {
    Entity entity;
    int32_t countFrames = 0;
    int32_t countToNextState = 0;
    int32_t step = 0;
    EntityRef targetRef;
};

template <class Ar>
void Fields(Ar& ar, BubbleEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.countFrames, effect.countToNextState, effect.step);
}

}  // namespace battle
