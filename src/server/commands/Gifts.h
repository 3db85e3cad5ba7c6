#pragma once

#include "server/Call.h"

namespace server {

// Whether the player has had this day's gift.
bool IsGiftTaken(Call& call);

}  // namespace server
