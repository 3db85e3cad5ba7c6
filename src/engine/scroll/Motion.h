#pragma once

#include <limits>

namespace engine {

// Returns how far content follows a finger that pulls it past its end: less and less, like a rubber band.
float RubberDelta(float overStretching, float viewSize);
// Inverts RubberDelta(): returns how far past the end the finger is when the content has moved by "delta".
float RubberPull(float delta, float viewSize);

// Moves a value by one step of a spring, which brings it to its target in about smoothTime seconds and never
// past it. The velocity is kept from step to step.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds,
                 float maxSpeed = std::numeric_limits<float>::infinity());
// Like SmoothDamp for an angle in degrees, which turns the shorter way.
float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float seconds,
                      float maxSpeed = std::numeric_limits<float>::infinity());

}  // namespace engine
