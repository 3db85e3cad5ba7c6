#pragma once

#include <cstdint>

#include "math/FP.h"

namespace math {

// A xorshift generator of 128 bits: the four words are its whole state.
struct FastRandom {
    static constexpr uint32_t Y = 842502087, Z = 3579807591, W = 273326509;

    uint32_t seed, y = Y, z = Z, w = W;

    constexpr explicit FastRandom(uint32_t seed = 0) : seed(seed) {}

    // From 0 to count - 1. For a count of 0 it gives 0 and draws nothing.
    constexpr int32_t GetRandom(int32_t count) { return count == 0 ? 0 : Draw() % count; }

    // Returns min plus a whole number modulo the range, so a range of 1.0 always gives min. For an empty
    // range it returns 0 and draws nothing.
    constexpr FP GetRandom(FP min, FP max) {
        const FP range = max - min;
        if (range == 0) return 0;
        // Keep the conversion to float: its rounding affects the results.
        return min + FP(static_cast<float>(Draw())) % range;
    }

    // Always returns 0, but draws a number, which changes all later ones.
    constexpr FP GetRandomOne() {
        Draw();
        return 0;
    }

    void Write(base::IWriter& writer) const;
    void Read(base::IReader& reader);

private:
    // 31 random bits.
    constexpr int32_t Draw() {
        const uint32_t t = seed ^ (seed << 11);
        seed = y;
        y = z;
        z = w;
        w ^= (w >> 19) ^ t ^ (t >> 8);
        return static_cast<int32_t>(w & INT32_MAX);
    }
};

}  // namespace math
