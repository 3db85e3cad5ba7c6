#pragma once

#include "battle/Math.h"

namespace battle {

// A unit's size, position and rotation. A step reads the old values and writes positionNext and rotationNext.
struct TransformComponent {
    FP Height;
    FP Radius;
    FPVector3 position;
    FPVector3 positionNext;
    FPQuaternion rotation;
    FPQuaternion rotationNext;

    TransformComponent() = default;
    TransformComponent(const FPVector3& position, const FPQuaternion& rotation, FP height, FP radius)
        : Height(height),
          Radius(radius),
          position(position),
          positionNext(position),
          rotation(rotation),
          rotationNext(rotation) {}

    // Moves the unit immediately, without waiting for the merge.
    void Initialize(const FPVector3& place) { position = positionNext = place; }

    const FPVector3& Position() const { return position; }
    void SetPosition(const FPVector3& next) { positionNext = next; }
    const FPQuaternion& Rotation() const { return rotation; }
    void SetRotation(const FPQuaternion& next) { rotationNext = next; }
    FPVector3 Forward() const { return rotation * FPVector3::Forward; }

    void Merge() {
        position = positionNext;
        rotation = rotationNext;
    }
};

template <class Ar>
void Fields(Ar& ar, TransformComponent& transform) {
    ar(transform.Height, transform.Radius, transform.position, transform.positionNext, transform.rotation,
       transform.rotationNext);
}

}  // namespace battle
