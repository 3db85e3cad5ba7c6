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

// A place from which the real camera may look: that of its object. A CameraBlender chooses among them.
class VirtualCamera : public Component {
public:
    int priority = 0;
    float fieldOfView = 60;
    // Goes along with it, at an offset in the world's directions: the target may turn, the view doesn't.
    Ref<Transform> follow;
    glm::vec3 offset{0};
    float secondsToCatchUp = 0;

    CameraPose GetPose() const;
    // A frame of following.
    void Follow(float seconds);

    // Those that are switched on, the latest last.
    static const std::vector<VirtualCamera*>& GetAll();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    glm::vec3 speed{0};

    ENGINE_CLASS(VirtualCamera, (Component), (priority, fieldOfView, follow, offset, secondsToCatchUp))
};

}  // namespace engine
