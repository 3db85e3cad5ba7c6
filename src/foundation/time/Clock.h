#pragma once

#include "base/text/DateTime.h"

namespace foundation {

using TimeSpan = base::DateTime::duration;

// The present moment, by the engine's clock.
base::DateTime Now();
// What a clock on the player's wall shows at a moment.
base::DateTime ToLocal(base::DateTime moment);

}  // namespace foundation
