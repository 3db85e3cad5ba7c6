#include "foundation/time/Clock.h"

#include "engine/Engine.h"

namespace foundation {
namespace {

base::DateTime FromTicks(int64_t ticks) { return base::MinDateTime + TimeSpan(ticks); }

}  // namespace

base::DateTime Now() { return FromTicks(engine::Engine::Get().time.utcClock()); }

base::DateTime ToLocal(base::DateTime moment) {
    return moment + TimeSpan(engine::Engine::Get().time.utcOffset((moment - base::MinDateTime).count()));
}

base::DateTime FromLocal(base::DateTime local) {
    // The offset depends on the moment in UTC, so estimate that first.
    const base::DateTime estimate = local - (ToLocal(local) - local);
    return local - (ToLocal(estimate) - estimate);
}

}  // namespace foundation
