#pragma once

#include "battle/world/TransformComponent.h"

namespace battle {

// The area within an angle on either side of a direction. The angle is in radians; its sign is ignored.
class Sector {
public:
    Sector(const FPVector3& direction, FP angle)
        : direction(direction), normalized(direction.Normalized()), angle(FPMath::Abs(angle)) {}

    // Never contains a target that is 0.99 or more behind. For closer ones, only the angle counts.
    bool Contains(const FPVector3& offset) const {
        return !IsBehind(offset) && FPMath::Abs(AngleTo(offset)) <= angle;
    }
    bool IsBehind(const FPVector3& offset) const { return FPVector3::Dot(offset, direction) <= -FP::_0_99; }

private:
    FP AngleTo(const FPVector3& offset) const {
        // Rounding may give a cosine above 1 for a target straight ahead. Acos() then returns MinValue, and
        // the product overflows to 0 degrees.
        const FP degrees = FPMath::Acos(FPVector3::Dot(normalized, offset.Normalized())) * FP::Rad2Deg;
        // Contains() ignores the sign, but not the rounding: negative degrees give slightly larger radians.
        const bool left = FPVector3::Cross(direction, offset).Y < 0;
        return (left ? -degrees : degrees) * FP::Deg2Rad;
    }

    FPVector3 direction;
    FPVector3 normalized;
    FP angle;
};

// The sector that a unit looks into. The distance of a target doesn't matter.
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
