#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/SceneObject.h"

namespace foundation {

// An effect of three parts between two places: they look at each other, and the line is as long as the way.
class FXDirectionController : public engine::Component {
public:
    void SetTargets(const glm::vec3& from, const glm::vec3& to);
    // Lets its particles and the puddle's end, and then goes.
    void StopEffect(engine::SceneObject* puddle);

    void OnStart() override;
    void OnUpdate() override;

private:
    bool IsWhole() const { return start && line && target; }

    engine::Ref<engine::SceneObject> start, line, target;

    ENGINE_CLASS(FXDirectionController, (engine::Component), (start, line, target))
};

}  // namespace foundation
