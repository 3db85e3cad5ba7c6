#pragma once

#include <functional>

#include "engine/routines/Routine.h"
#include "engine/scene/SceneObject.h"

namespace shell {

// Whether the game may read its own files, which some phones keep on a card.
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
    // False when they will never be there.
    bool AwaitResources();

    engine::Ref<engine::SceneObject> reinstallMessage;
    bool asked = false;
    // When they were missing first although they may be read.
    double firstTime = -1;

    ENGINE_CLASS(LoadingSceneBehaviour, (engine::Component), (reinstallMessage))
};

}  // namespace shell
