#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

// Where a camera stands, how it is turned, and how wide it sees.
struct CameraPose {
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    float fieldOfView = 60;
};

// An object whose pose the real camera can take. A CameraBlender chooses among the virtual cameras.
class VirtualCamera : public Component {
public:
    int priority = 0;
    float fieldOfView = 60;
    // The transform that the object follows. The object doesn't turn with it. "offset" is in world space.
    Ref<Transform> follow;
    glm::vec3 offset{0};
    float secondsToCatchUp = 0;

    CameraPose GetPose() const;
    // Moves the object towards the followed transform; with 0 seconds, all the way.
    void Follow(float seconds);

    // All enabled cameras, in the order in which they were enabled.
    static const std::vector<VirtualCamera*>& GetAll();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    glm::vec3 speed{0};

    ENGINE_CLASS(VirtualCamera, (Component), (priority, fieldOfView, follow, offset, secondsToCatchUp))
};

}  // namespace engine
