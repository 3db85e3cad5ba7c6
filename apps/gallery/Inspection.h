#pragma once

#include "../shared/Showing.h"

// Checks what holds for every scene, after its script has ended. Prints each fault to standard error. Returns
// whether there was none.
bool Inspect(Showing& showing);
