#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace shell {

// Shows some objects as long as the game talks to developers.
class DebugObject : public engine::Component {
public:
    // Sets the clock of the player's account forward.
    void ClickAddOneDay();

    void OnStart() override;

private:
    void HandleEventChanged(bool isActive);

    std::vector<engine::Ref<engine::SceneObject>> targets;

    ENGINE_CLASS(DebugObject, (engine::Component), (targets, ClickAddOneDay))
};

// Hides its own object from players. It doesn't come back before the next scene.
class UIDebugGO : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(UIDebugGO, (engine::Component))
};

}  // namespace shell
