#pragma once

#include "server/Family.h"

namespace server {

bool IsPiggyBankFull(Call& call);
// Empties the bank, and returns its gems. If the shop sells more gems for the same price, returns that
// number, "elsewhere", and leaves the bank as it is. A full bank is still paid out after its period, because
// the payment may arrive late.
int32_t PayOutPiggyBank(Call& call, int32_t elsewhere);

}  // namespace server
