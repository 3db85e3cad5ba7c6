#pragma once

#include "server/Family.h"

namespace server {

// Whether an advertisement opens the next star chest today, without stars and key.
bool HasChestAd(Call& call);
// Uses up the advertisement. Refuses if HasChestAd() is false.
void TakeChestAd(Call& call);

}  // namespace server
