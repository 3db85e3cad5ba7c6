/*
 * Defines the engine type of a pooled piece of landscape.
 */
#include "presentation/effects/EnvironmentEntity.h"

#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(EnvironmentEntity);

}  // namespace presentation
