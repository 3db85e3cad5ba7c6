#include "engine/Time.h"

#include <ctime>

#ifndef CLOCK_BOOTTIME
// Systems without CLOCK_BOOTTIME count sleep in CLOCK_MONOTONIC, too.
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
    // Based on the time since boot, so that it doesn't jump when somebody sets the device's clock. Otherwise
    // countdowns of a server would seem over, and a price that falls every hour would seem to be 0.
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
