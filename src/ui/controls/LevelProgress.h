#pragma once

#include <cstdint>

namespace ui {

// How far a level has come, for bars that go on into the next one.
struct LevelProgress {
    int32_t Level = 0;
    int64_t Value = 0;
    int64_t MaxValue = 0;

    float GetNormalize() const {
        return MaxValue == 0 ? 0 : static_cast<float>(Value) / static_cast<float>(MaxValue);
    }
    float GetPercent() const { return GetNormalize() * 100; }

    friend bool operator==(const LevelProgress&, const LevelProgress&) = default;
};

}  // namespace ui
