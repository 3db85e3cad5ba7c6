#pragma once

#include "server/Call.h"

namespace server {

// Whether the player has claimed all of it.
bool IsPassDone(Call& call);

}  // namespace server
