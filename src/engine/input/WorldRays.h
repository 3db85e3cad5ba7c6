#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/CameraView.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// A box around an object in the world, that rays and touches meet.
class HitBox : public Component {
public:
    // In the object's own space.
    glm::vec3 center{0};
    glm::vec3 size{1};

    // How far along the ray it begins; none when the ray misses it.
    std::optional<float> FindDistance(const Ray& ray) const;

private:
    ENGINE_CLASS(HitBox, (Component), (center, size))
};

struct RayHit {
    Ref<SceneObject> object;
    float distance = 0;
};

// The hit boxes on some layers that a ray meets within its length, nearest first, at most 8.
std::vector<RayHit> CastRay(const Ray& ray, LayerMask layers, float length = 100);

// Where a ray meets the ground, the plane y = 0; none when it doesn't.
std::optional<glm::vec3> FindGroundPoint(const Ray& ray);

}  // namespace engine
