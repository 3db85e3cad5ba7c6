#include "engine/scene/WorldRenderer.h"

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(WorldRenderer);

}  // namespace engine
