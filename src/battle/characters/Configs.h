#pragma once

#include <memory>

#include "battle/Math.h"

namespace battle {

class EntityConfig;

// A list of units that a battle may create.
using Configs = FastList<std::shared_ptr<EntityConfig>>;

}  // namespace battle
