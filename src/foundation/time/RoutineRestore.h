#pragma once

#include <vector>

#include "engine/routines/Routines.h"
#include "engine/scene/Component.h"

namespace foundation {

// Resumes its unfinished routines when its object is activated again.
class RoutineRestore : public engine::Component {
public:
    template <class Start>
    void StartRoutineEx(Start start) {
        Keep(engine::StartRoutine(*this, std::move(start)));
    }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Keep(engine::Routine routine);
    void DropFinished();

    std::vector<engine::Routine> routines;

    ENGINE_CLASS(RoutineRestore, (engine::Component))
};

}  // namespace foundation
