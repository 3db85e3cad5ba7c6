#pragma once

#include "battle/world/DamageBlock.h"

namespace battle {

// Projectiles store the fields of a DamageBlock in another order than Fields(ar, DamageBlock).
template <class Ar>
void ProjectileHitFields(Ar& ar, DamageBlock& block) {
    ar(block.sourceRef, block.targetRef, block.invulnerability, block.damages);
}

// Flies to a unit and follows it.
struct HomingProjectile {
    Entity entity;
    DamageBlock damageBlock;
    FPVector3 targetPosition;
    FPVector3 position;
    FPVector3 lastDirection;
    FP targetHeight;
    FP speedPerFrame;
    FP fastRadius;
    FP linearHeightSpeed;
    FP Speed;
    bool complete = false;

    // Copies the fields that a step of the flight changes.
    void Merge(const HomingProjectile& projectile);
};

template <class Ar>
void Fields(Ar& ar, HomingProjectile& projectile) {
    ar(projectile.entity);
    ProjectileHitFields(ar, projectile.damageBlock);
    ar(projectile.targetPosition, projectile.position, projectile.lastDirection, projectile.targetHeight,
       projectile.speedPerFrame, projectile.fastRadius, projectile.linearHeightSpeed, projectile.Speed,
       projectile.complete);
}

// Flies to a point and hits what stands around it.
struct PositionalProjectile {
    Entity entity;
    DamageBlock damageBlock;
    FPVector3 targetPosition;
    FPVector3 position;
    FPVector3 lastDirection;
    FP damageRadius;
    FP speedPerFrame;
    bool complete = false;

    void Merge(const PositionalProjectile& projectile);
};

template <class Ar>
void Fields(Ar& ar, PositionalProjectile& projectile) {
    ar(projectile.entity);
    ProjectileHitFields(ar, projectile.damageBlock);
    ar(projectile.targetPosition, projectile.position, projectile.lastDirection, projectile.speedPerFrame,
       projectile.damageRadius, projectile.complete);
}

}  // namespace battle
