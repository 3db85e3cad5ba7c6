#pragma once

#include "battle/world/AgentController.h"
#include "battle/world/EntityRef.h"
#include "battle/world/HealthComponent.h"
#include "battle/world/MoveComponent.h"
#include "battle/world/SpawnComponent.h"
#include "battle/world/SpeedComponent.h"
#include "battle/world/TransformComponent.h"

namespace battle {

// How a unit takes part in the movement of its squad.
struct SquadComponent {
    bool HeroMovingToSquadPlace = false;
    bool SquadMoving = false;

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }
};

template <class Ar>
void Fields(Ar& ar, SquadComponent& squad) {
    ar(squad.HeroMovingToSquadPlace, squad.SquadMoving);
}

struct ParametersComponent {
    bool IsActiveInGame = false;
    bool IsAir = false;
    // Whether enemy scans may pick the unit.
    bool IsTargetable = false;
    // Cleared by the unit's death, so that it dies once.
    bool IsAttackable = false;
    // Whether a resurrected hero still has to get its shield.
    bool shield = false;
    bool resurrected = false;
    bool HasDamageEvents = false;
};

template <class Ar>
void Fields(Ar& ar, ParametersComponent& parameters) {
    ar(parameters.IsActiveInGame, parameters.IsAir, parameters.IsTargetable, parameters.IsAttackable,
       parameters.shield, parameters.resurrected, parameters.HasDamageEvents);
}

// The effects on a unit, in the order in which they change a hit, and the effects that it is immune to.
struct DamageEffectComponent {
    FixedArray12<EntityRef> activeEffects;
    FixedArray8<int32_t> immunity;
};

template <class Ar>
void Fields(Ar& ar, DamageEffectComponent& effects) {
    ar(effects.activeEffects, effects.immunity);
}

// A unit: hero, pet, mob, boss, gold carrier, barrel or spell. GameFrame has its configuration and behaviour.
struct GameEntity {
    Entity entity;
    battle::AgentController AgentController;
    battle::SpeedComponent SpeedComponent;
    battle::MoveComponent MoveComponent;
    battle::SquadComponent SquadComponent;
    battle::HealthComponent HealthComponent;
    battle::ParametersComponent ParametersComponent;
    battle::TransformComponent TransformComponent;
    battle::SpawnComponent SpawnComponent;
    battle::DamageEffectComponent DamageEffectComponent;
    // The frame of the unit's last merge, or -1 if it wasn't merged yet or the slot is free.
    int32_t currentFrame = 0;
    // True from an accepted cast until the hero may cast again.
    bool SpellCasted = false;

    void MergeFrame(int32_t frame);

    // Walks to a place, facing it.
    void SetMoveTarget(const FPVector3& destination);
    void SetMoveTarget(const FPVector2& destination) { SetMoveTarget(destination.AsFPVector3()); }
    void SetTargetDirection(const FPVector3& direction) { MoveComponent.SetTargetDirection(direction); }
    // Turns to a place.
    void Face(const FPVector3& place);
    bool TurnTargetReached() const { return !MoveComponent.IsRotating; }
    bool IsAttackable() const { return ParametersComponent.IsAttackable; }
    FPVector2 GetPosition() const { return TransformComponent.position.AsFPVector2(); }
    FPVector2 GetForward() const { return TransformComponent.Forward().AsFPVector2(); }
};

template <class Ar>
void Fields(Ar& ar, GameEntity& unit) {
    ar(unit.entity, unit.AgentController, unit.SpeedComponent, unit.MoveComponent, unit.SquadComponent,
       unit.HealthComponent, unit.ParametersComponent, unit.TransformComponent, unit.SpawnComponent,
       unit.DamageEffectComponent, unit.currentFrame, unit.SpellCasted);
}

}  // namespace battle
