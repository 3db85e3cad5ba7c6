#pragma once

#include "base/text/DateTime.h"

namespace foundation {

using TimeSpan = base::DateTime::duration;

// The current time in UTC, by the engine's clock.
base::DateTime Now();
// Converts a moment from UTC to the player's local time. Summer dates are in summer time even in winter.
base::DateTime ToLocal(base::DateTime moment);
// Converts a local time to UTC.
base::DateTime FromLocal(base::DateTime local);

}  // namespace foundation
