#pragma once

#include "server/Family.h"

namespace server {

// Whether a chest that was paid waits to be opened.
bool HasPaidChest(Call& call);
bool IsVip(Call& call);
// Writes what the winter event's shop sells for real money into an open array.
void WriteEventWares(Call& call, base::JsonWriter& writer);

}  // namespace server
