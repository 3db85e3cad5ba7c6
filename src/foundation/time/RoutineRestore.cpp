/*
 * Keeps handles of started routines, stops them when the component is disabled and starts the
 * unfinished ones again when it is enabled.
 */
#include "foundation/time/RoutineRestore.h"

#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(RoutineRestore);

void RoutineRestore::Keep(engine::Routine routine) {
    routines.push_back(std::move(routine));
    // Clearing out here keeps the list from growing with each routine started.
    DropFinished();
}

void RoutineRestore::DropFinished() {
    std::erase_if(routines, [](const engine::Routine& routine) { return routine.IsFinished(); });
}

void RoutineRestore::OnEnabled() {
    DropFinished();
    // The new handle replaces the old one, so that the next OnDisabled stops the routine that is
    // running.
    for (size_t i = 0; i < routines.size(); ++i) routines[i] = engine::StartRoutine(*this, routines[i]);
}

void RoutineRestore::OnDisabled() {
    for (engine::Routine& routine : routines) routine.Stop();
}

}  // namespace foundation
