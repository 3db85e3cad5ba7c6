#include "foundation/time/Clock.h"

#include "engine/Engine.h"

namespace foundation {
namespace {

base::DateTime FromTicks(int64_t ticks) { return base::MinDateTime + TimeSpan(ticks); }

}  // namespace

base::DateTime Now() { return FromTicks(engine::Engine::Get().time.utcClock()); }

base::DateTime ToLocal(base::DateTime moment) {
    const engine::Time& time = engine::Engine::Get().time;
    // Rounded to minutes, because the two clocks are read one after the other.
    const TimeSpan apart(time.localClock() - time.utcClock());
    return moment + std::chrono::round<std::chrono::minutes>(apart);
}

}  // namespace foundation
