#pragma once

#include "engine/scene/Component.h"

namespace shell {

// Frees objects kept for the next battle, and unused textures, when the device runs low on memory.
class LowMemoryTrigger : public engine::Component {
public:
    void OnStart() override;

private:
    void OnLowMemory();

    ENGINE_CLASS(LowMemoryTrigger, (engine::Component))
};

}  // namespace shell
