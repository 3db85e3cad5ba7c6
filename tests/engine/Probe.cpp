/*
 * Expands ENGINE_TYPE for Probe in one source file, outside the header.
 */
#include "engine/Probe.h"

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Probe);

}  // namespace engine
