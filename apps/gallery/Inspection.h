#pragma once

#include "../shared/Showing.h"

// What every scene has to keep to, after its script was played. Each breach is a line on standard error, and
// false the result.
bool Inspect(Showing& showing);
