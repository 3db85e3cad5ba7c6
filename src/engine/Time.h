#pragma once

#include <cstdint>
#include <functional>

namespace engine {

// These clocks count ticks of 100 ns since the start of year 1.
constexpr int64_t ticksPerSecond = 10'000'000;
int64_t ReadSystemClock();
// Returns how far the device's local time is ahead of UTC at a moment. It differs between summer and winter.
int64_t ReadSystemOffset(int64_t utc);

// The clocks of the engine, in seconds unless a comment says otherwise.
struct Time {
    float frame = 0;  // scaled length of the current frame
    float unscaledFrame = 0;
    double seconds = 0;      // scaled time since the start
    double realSeconds = 0;  // real time since the start, with pauses for loading
    int64_t frames = 0;

    float scale = 1;
    float fixedStep = 0.032f;

    // Date and time in ticks, and the time zone. Tests replace these two.
    std::function<int64_t()> utcClock = &ReadSystemClock;
    std::function<int64_t(int64_t utc)> utcOffset = &ReadSystemOffset;
};

}  // namespace engine
