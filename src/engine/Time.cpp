#include "engine/Time.h"

#include <ctime>

#ifndef CLOCK_BOOTTIME
// Where CLOCK_BOOTTIME is missing, CLOCK_MONOTONIC also runs while the device sleeps.
#define CLOCK_BOOTTIME CLOCK_MONOTONIC
#endif

namespace engine {
namespace {

int64_t ReadClock(clockid_t clock) {
    std::timespec now{};
    clock_gettime(clock, &now);
    return now.tv_sec * ticksPerSecond + now.tv_nsec / 100;
}

}  // namespace

int64_t ReadSystemClock() {
    constexpr int64_t ticksTo1970 = 621'355'968'000'000'000;
    // Based on the time since boot, so that setting the device's clock can't end a countdown.
    static const int64_t boot = ticksTo1970 + ReadClock(CLOCK_REALTIME) - ReadClock(CLOCK_BOOTTIME);
    return boot + ReadClock(CLOCK_BOOTTIME);
}

int64_t ReadLocalSystemClock() {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return ReadSystemClock() + local.tm_gmtoff * ticksPerSecond;
}

}  // namespace engine
