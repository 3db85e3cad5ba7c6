#pragma once

#include <limits>

namespace engine {

// How far less than the pointer something moves that is dragged past its end.
float RubberDelta(float overStretching, float viewSize);
// The way back: how far the pointer has pulled what is seen so far past its end.
float RubberPull(float delta, float viewSize);

// A step of a spring that brings a value to its target in about smoothTime seconds and never past it. The
// velocity is kept from step to step.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds,
                 float maxSpeed = std::numeric_limits<float>::infinity());
// The same for degrees, the shorter way round.
float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float seconds,
                      float maxSpeed = std::numeric_limits<float>::infinity());

}  // namespace engine
