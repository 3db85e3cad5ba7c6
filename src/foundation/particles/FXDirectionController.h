#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/SceneObject.h"

namespace foundation {

// An effect between two positions. "start" and "line" face away from "target", and grow with the distance.
class FXDirectionController : public engine::Component {
public:
    void SetTargets(const glm::vec3& from, const glm::vec3& to);
    // Stops emitting particles, also in "puddle" unless it is null. Destroys the effect some seconds later.
    void StopEffect(engine::SceneObject* puddle);

    void OnStart() override;
    void OnUpdate() override;

private:
    bool IsWhole() const { return start && line && target; }

    engine::Ref<engine::SceneObject> start, line, target;

    ENGINE_CLASS(FXDirectionController, (engine::Component), (start, line, target))
};

}  // namespace foundation
