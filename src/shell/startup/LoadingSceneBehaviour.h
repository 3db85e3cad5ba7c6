#pragma once

#include <functional>

#include "engine/routines/Routine.h"
#include "engine/scene/SceneObject.h"

namespace shell {

// The permission to read the game's own files, which some phones keep on a memory card.
struct StoragePermission {
    static inline std::function<bool()> isGranted = [] { return true; };
    static inline std::function<void()> ask = [] {};
};

// The first scene: starts the game as soon as its files can be read.
class LoadingSceneBehaviour : public engine::Component {
public:
    void OnStart() override;

private:
    engine::Routine Start();
    // Handles missing files. Returns false if waiting any longer is pointless.
    bool AwaitResources();

    engine::Ref<engine::SceneObject> reinstallMessage;
    bool asked = false;
    // The time in seconds at which files were first missing in spite of the permission; -1 before.
    double firstTime = -1;

    ENGINE_CLASS(LoadingSceneBehaviour, (engine::Component), (reinstallMessage))
};

}  // namespace shell
