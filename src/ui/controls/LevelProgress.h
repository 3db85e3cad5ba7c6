#pragma once

#include <cstdint>

namespace ui {

// 0 of 0 is nothing, and anything else of 0 all there is.
inline float GetShare(int64_t value, int64_t full) {
    if (full == 0) return value == 0 ? 0 : 1;
    return static_cast<float>(value) / static_cast<float>(full);
}

// How far a level has come, for bars that go on into the next one.
struct LevelProgress {
    int32_t Level = 0;
    int64_t Value = 0;
    int64_t MaxValue = 0;

    float GetNormalize() const { return GetShare(Value, MaxValue); }
    float GetPercent() const { return GetNormalize() * 100; }

    friend bool operator==(const LevelProgress&, const LevelProgress&) = default;
};

}  // namespace ui
