#pragma once

#include <memory>

#include "battle/Math.h"

namespace battle {

class EntityConfig;

// The descriptions of several units, such as a squad or the enemies of a level.
using Configs = FastList<std::shared_ptr<EntityConfig>>;

}  // namespace battle
