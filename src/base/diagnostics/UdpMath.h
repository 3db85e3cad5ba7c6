#pragma once

#include <cstdint>

namespace base::UdpMath {

// How many bytes hold that many bits.
constexpr int32_t BytesRequired(int32_t bits) { return static_cast<int32_t>((int64_t{bits} + 7) >> 3); }

// Unlike std::clamp, also defined for min > max, where a value below min gives min.
constexpr float Clamp(float value, float min, float max) {
    if (value < min) return min;
    return value > max ? max : value;
}

}  // namespace base::UdpMath
