#pragma once

#include "server/Family.h"

namespace server {

// Its content was paid out.
void EmptyPiggyBank(Call& call);

}  // namespace server
