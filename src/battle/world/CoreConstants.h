#pragma once

#include <algorithm>
#include <limits>

#include "battle/Math.h"

namespace battle {

// Simulated frames a second.
inline constexpr int FrameRate = 32;
// The real duration of a frame. A second of the battle has 32 frames, so it takes 1.024 real seconds.
inline constexpr int frameMilliseconds = 32;

// Converts frames to seconds, as the battle counts them.
constexpr float Seconds(int32_t frames) { return static_cast<float>(frames) / FrameRate; }
// Converts seconds to frames. Times that are too long are clamped.
constexpr int32_t FramesOf(int32_t seconds) {
    return std::clamp(seconds, 0, std::numeric_limits<int32_t>::max() / FrameRate) * FrameRate;
}
// Converts frames to real seconds, on which damage and speeds are based.
constexpr FP RealSeconds(FP frames) { return frames * frameMilliseconds / 1000; }

namespace CoreConstants {

// Marks a position that is not set.
inline constexpr FPVector2 InvalidPosition(10000, 10000);
inline constexpr FPVector2 defaultGoldHeroPosition(0, -4);

}  // namespace CoreConstants

}  // namespace battle
