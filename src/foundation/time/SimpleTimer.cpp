/*
 * Start stores the current real time, and IsTimeout compares the time since then with the limit.
 */
#include "foundation/time/SimpleTimer.h"

#include "engine/Engine.h"

namespace foundation {

void SimpleTimer::Start() { timer = engine::Engine::Get().time.realSeconds; }

bool SimpleTimer::IsTimeout() const {
    // The -1 that Stop sets fails the first test.
    return timer > 0 && engine::Engine::Get().time.realSeconds - timer > timeoutSeconds;
}

}  // namespace foundation
