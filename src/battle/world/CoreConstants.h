#pragma once

#include <algorithm>
#include <limits>

#include "battle/Math.h"

namespace battle {

// Simulated frames a second.
inline constexpr int FrameRate = 32;
// The real time of a frame: a second of the battle takes 1.024 real ones.
inline constexpr int frameMilliseconds = 32;

// How long frames take, as the battle counts the seconds.
constexpr float Seconds(int32_t frames) { return static_cast<float>(frames) / FrameRate; }
// The frames of a time; of one that is too long as many as there can be.
constexpr int32_t FramesOf(int32_t seconds) {
    return std::clamp(seconds, 0, std::numeric_limits<int32_t>::max() / FrameRate) * FrameRate;
}
// How long frames take really. Damage and speeds are worked out by it.
constexpr FP RealSeconds(FP frames) { return frames * frameMilliseconds / 1000; }

namespace CoreConstants {

// Marks a position that is not set.
inline constexpr FPVector2 InvalidPosition(10000, 10000);
inline constexpr FPVector2 defaultGoldHeroPosition(0, -4);

}  // namespace CoreConstants

}  // namespace battle
