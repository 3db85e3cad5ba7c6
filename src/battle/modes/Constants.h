#pragma once

#include "battle/Math.h"

namespace battle::Constants {

inline const FPVector2 defaultGoldRunnerPosition(0, -1);

}  // namespace battle::Constants
