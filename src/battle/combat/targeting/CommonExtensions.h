#pragma once

namespace battle::CommonExtensions {

// A random number between two others. Only for visuals: the simulation has no random floating-point numbers.
template <class Random>
float NextFloat(Random& random, float from, float to) {
    return static_cast<float>(random.NextDouble() * (double{to} - from) + from);
}

}  // namespace battle::CommonExtensions
