#pragma once

#include "server/Call.h"

namespace server {

// Whether the player has claimed the whole pass.
bool IsPassDone(Call& call);

}  // namespace server
