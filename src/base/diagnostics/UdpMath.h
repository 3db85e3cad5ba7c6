#pragma once

#include <cstdint>

namespace base::UdpMath {

// The number of bytes needed for this many bits.
constexpr int32_t BytesRequired(int32_t bits) { return static_cast<int32_t>((int64_t{bits} + 7) >> 3); }

// Unlike std::clamp, also defined for min > max: a value below min gives min, any other gives max.
constexpr float Clamp(float value, float min, float max) {
    if (value < min) return min;
    return value > max ? max : value;
}

}  // namespace base::UdpMath
