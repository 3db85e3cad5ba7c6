#pragma once

#include "battle/world/TransformComponent.h"

namespace battle {

// The area within an angle on either side of a direction. The angle is in radians; its sign is ignored.
class Sector {
public:
    Sector(const FPVector3& direction, FP angle)
        : direction(direction), normalized(direction.Normalized()), angle(FPMath::Abs(angle)) {}

    // The offset isn't normalised: a target less than 0.99 units behind isn't excluded by IsBehind().
    bool Contains(const FPVector3& offset) const {
        return !IsBehind(offset) && FPMath::Abs(AngleTo(offset)) <= angle;
    }
    bool IsBehind(const FPVector3& offset) const { return FPVector3::Dot(offset, direction) <= -FP::_0_99; }

private:
    FP AngleTo(const FPVector3& offset) const {
        // Straight ahead, rounding may give a cosine above 1. The result of Acos() then wraps to 0 degrees.
        const FP degrees = FPMath::Acos(FPVector3::Dot(normalized, offset.Normalized())) * FP::Rad2Deg;
        // The sign matters: for negative degrees the conversion to radians rounds the angle up.
        const bool left = FPVector3::Cross(direction, offset).Y < 0;
        return (left ? -degrees : degrees) * FP::Deg2Rad;
    }

    FPVector3 direction;
    FPVector3 normalized;
    FP angle;
};

// The sector that a unit looks into, regardless of the target's distance.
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
