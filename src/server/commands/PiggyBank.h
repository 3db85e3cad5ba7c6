#pragma once

#include "server/Family.h"

namespace server {

bool IsPiggyBankFull(Call& call);
// Pays out the bank, and returns the gems: its content, or those that the price buys elsewhere if they are
// more. A bank that was full when its period ended is still paid out, since its payment may have been on its
// way.
int32_t PayOutPiggyBank(Call& call, int32_t elsewhere);

}  // namespace server
