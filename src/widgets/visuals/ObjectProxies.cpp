/*
 * Defines the engine types of two components with inline methods.
 */
#include "widgets/visuals/ObjectProxies.h"

#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(UITurnActiveProxy);
ENGINE_TYPE(UIHandleDimensionsChange);

}  // namespace widgets
