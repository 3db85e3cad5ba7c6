#pragma once

#include "server/Call.h"

namespace server {

// Whether the server's date can be trusted. Check this before deleting anything because of its age.
bool IsClockTrusted(Call& call);
// When the server is last known to have run, to the minute; 0 in a new database.
int64_t LastKnownTime(Call& call);

}  // namespace server
