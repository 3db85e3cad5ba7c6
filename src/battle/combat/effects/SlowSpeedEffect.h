#pragma once

#include "battle/world/EntityRef.h"
#include "battle/world/SpeedComponent.h"

namespace battle {

class GameFrame;

// Slows a unit until every caster has released it.
struct SlowSpeedEffect {
    Entity entity;
    EntityRef targetRef;
    FixedArray8<EntityRef> casters;

    // These two add and remove a caster. The effect ends when no caster is left.
    void Follow(const EntityRef& caster);
    void UnFollow(const EntityRef& caster);

    void StartEffect(GameFrame& frame);
    bool Simulate(GameFrame& frame);
    void StopEffect(GameFrame& frame);
    void RestoreEffect(GameFrame& frame);

private:
    // Returns the new speed as a share of the walking speed.
    float ChangeSpeed(GameFrame& frame, SpeedMode mode) const;
};

template <class Ar>
void Fields(Ar& ar, SlowSpeedEffect& effect) {
    ar(effect.entity, effect.targetRef, effect.casters);
}

}  // namespace battle
