#pragma once

#include "server/Family.h"

namespace server {

// Whether a chest that was paid waits to be opened.
bool HasPaidChest(Call& call);
bool IsVip(Call& call);

}  // namespace server
