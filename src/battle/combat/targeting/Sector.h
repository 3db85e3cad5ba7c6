#pragma once

#include "battle/world/TransformComponent.h"

namespace battle {

// What lies within an angle on either side of a direction. In radians; its sign doesn't matter.
class Sector {
public:
    Sector(const FPVector3& direction, FP angle)
        : direction(direction), normalized(direction.Normalized()), angle(FPMath::Abs(angle)) {}

    // Takes the offset at its full length: what is less than 0.99 behind counts as not behind.
    bool Contains(const FPVector3& offset) const {
        return !IsBehind(offset) && FPMath::Abs(AngleTo(offset)) <= angle;
    }
    bool IsBehind(const FPVector3& offset) const { return FPVector3::Dot(offset, direction) <= -FP::_0_99; }

private:
    FP AngleTo(const FPVector3& offset) const {
        // Straight ahead the cosine may come out above 1. The conversion then wraps to an angle of 0.
        const FP degrees = FPMath::Acos(FPVector3::Dot(normalized, offset.Normalized())) * FP::Rad2Deg;
        // To the left the way back to radians rounds up.
        const bool left = FPVector3::Cross(direction, offset).Y < 0;
        return (left ? -degrees : degrees) * FP::Deg2Rad;
    }

    FPVector3 direction;
    FPVector3 normalized;
    FP angle;
};

// The sector that a unit looks into. How far away something is makes no difference to it.
class ViewSector {
public:
    ViewSector(const TransformComponent& source, FP angle)
        : position(source.position), sector(source.Forward(), angle) {}

    bool Contains(const TransformComponent& target) const {
        return sector.Contains((target.position - position).Normalized());
    }

private:
    FPVector3 position;
    Sector sector;
};

}  // namespace battle
