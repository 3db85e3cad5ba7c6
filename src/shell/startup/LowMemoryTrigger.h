#pragma once

#include "engine/scene/Component.h"

namespace shell {

// Lets go of what is kept for the next battle when the device needs the memory.
class LowMemoryTrigger : public engine::Component {
public:
    void OnStart() override;

private:
    void OnLowMemory();

    ENGINE_CLASS(LowMemoryTrigger, (engine::Component))
};

}  // namespace shell
