#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace shell {

// Shows its targets while debug mode is on.
class DebugObject : public engine::Component {
public:
    // Moves the clock of the player's account forward.
    void ClickAddOneDay();

    void OnStart() override;

private:
    void HandleEventChanged(bool isActive);

    std::vector<engine::Ref<engine::SceneObject>> targets;

    ENGINE_CLASS(DebugObject, (engine::Component), (targets, ClickAddOneDay))
};

// Hides its own object if debug mode is off at the start. Later changes have no effect.
class UIDebugGO : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(UIDebugGO, (engine::Component))
};

}  // namespace shell
