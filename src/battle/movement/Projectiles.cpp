/*
 * Copies the progress of a flight between two projectiles of one kind, while the receiver keeps
 * its own damage, target and speed values.
 */
#include "battle/movement/Projectiles.h"

namespace battle {
namespace {

template <class T>
void MergeFlight(T& projectile, const T& flown) {
    projectile.complete = flown.complete;
    projectile.position = flown.position;
    projectile.lastDirection = flown.lastDirection;
}

}  // namespace

void HomingProjectile::Merge(const HomingProjectile& projectile) { MergeFlight(*this, projectile); }

void PositionalProjectile::Merge(const PositionalProjectile& projectile) { MergeFlight(*this, projectile); }

}  // namespace battle
