#include "engine/Time.h"

#include <ctime>

#ifndef CLOCK_BOOTTIME
// Where CLOCK_BOOTTIME is missing, CLOCK_MONOTONIC also runs while the device sleeps.
#define CLOCK_BOOTTIME CLOCK_MONOTONIC
#endif

namespace engine {
namespace {

constexpr int64_t ticksTo1970 = 621'355'968'000'000'000;

int64_t ReadClock(clockid_t clock) {
    std::timespec now{};
    clock_gettime(clock, &now);
    return now.tv_sec * ticksPerSecond + now.tv_nsec / 100;
}

}  // namespace

int64_t ReadSystemClock() {
    // Based on the time since boot, so that setting the device's clock can't end a countdown.
    static const int64_t boot = ticksTo1970 + ReadClock(CLOCK_REALTIME) - ReadClock(CLOCK_BOOTTIME);
    return boot + ReadClock(CLOCK_BOOTTIME);
}

int64_t ReadSystemOffset(int64_t utc) {
    const std::time_t moment = (utc - ticksTo1970) / ticksPerSecond;
    std::tm local{};
    localtime_r(&moment, &local);
    return local.tm_gmtoff * ticksPerSecond;
}

}  // namespace engine
