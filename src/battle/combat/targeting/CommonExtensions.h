#pragma once

namespace battle::CommonExtensions {

// A number between two others. Only for what is seen: the simulation draws no floating point.
template <class Random>
float NextFloat(Random& random, float from, float to) {
    return static_cast<float>(random.NextDouble() * (double{to} - from) + from);
}

}  // namespace battle::CommonExtensions
