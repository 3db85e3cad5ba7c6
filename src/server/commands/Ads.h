#pragma once

#include "server/Family.h"

namespace server {

// Whether an advertisement opens the next star chest today, without stars and key.
bool HasChestAd(Call& call);
// Refuses when it doesn't.
void TakeChestAd(Call& call);

}  // namespace server
