#pragma once

#include "server/Call.h"

namespace server {

// Whether the server's date can be believed. Ask before anything is done for good because of its age.
bool IsClockTrusted(Call& call);
// The last moment at which the server is known to have run, to a minute; 0 in a new database.
int64_t LastKnownTime(Call& call);

}  // namespace server
