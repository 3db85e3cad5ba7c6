#pragma once

#include "server/Family.h"

namespace server {

bool IsPiggyBankFull(Call& call);
// What a payment for it brings: its content, or what the price buys elsewhere if that is more. One that was
// full when its period ended is still owed, since its payment may have been on its way.
int32_t PayOutPiggyBank(Call& call, int32_t elsewhere);

}  // namespace server
