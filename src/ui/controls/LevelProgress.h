#pragma once

#include <cstdint>

namespace ui {

// Returns value / full. If full is 0, returns 0 for a value of 0, and otherwise 1.
inline float GetShare(int64_t value, int64_t full) {
    if (full == 0) return value == 0 ? 0 : 1;
    return static_cast<float>(value) / static_cast<float>(full);
}

// The progress within a level, for bars that continue into the next one.
struct LevelProgress {
    int32_t Level = 0;
    int64_t Value = 0;
    int64_t MaxValue = 0;

    float GetNormalize() const { return GetShare(Value, MaxValue); }
    float GetPercent() const { return GetNormalize() * 100; }

    friend bool operator==(const LevelProgress&, const LevelProgress&) = default;
};

}  // namespace ui
