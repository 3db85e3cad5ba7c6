#pragma once

#include "server/Call.h"

namespace server {

// Whether the server's date can be believed. Ask before anything is done for good because of its age.
bool IsClockTrusted(Call& call);

}  // namespace server
