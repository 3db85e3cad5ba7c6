#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

class GameFrame;

// Freezes a unit. Unlike the other freezing effects, it doesn't add damage to hits.
struct FreezingEffect {
    Entity entity;
    int32_t duration = 0;
    int32_t currentTime = 0;
    EntityRef targetRef;

    void StartEffect(GameFrame& frame);
    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void Refresh(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);
};

template <class Ar>
void Fields(Ar& ar, FreezingEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.duration, effect.currentTime);
}

}  // namespace battle
