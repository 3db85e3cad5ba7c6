#include "engine/Time.h"

#include <chrono>
#include <ctime>

namespace engine {

int64_t ReadSystemClock() {
    constexpr int64_t ticksTo1970 = 621'355'968'000'000'000;
    const auto since1970 = std::chrono::system_clock::now().time_since_epoch();
    return ticksTo1970 + std::chrono::duration_cast<std::chrono::nanoseconds>(since1970).count() / 100;
}

int64_t ReadLocalSystemClock() {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return ReadSystemClock() + local.tm_gmtoff * ticksPerSecond;
}

}  // namespace engine
