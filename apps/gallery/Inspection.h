#pragma once

#include "../shared/Showing.h"

// Checks the costs of a scene after its script has ended. Prints each fault to standard error. Returns
// whether there was none.
bool Inspect(Showing& showing);
