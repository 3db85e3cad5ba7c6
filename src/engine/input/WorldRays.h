#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/CameraView.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// A box around an object in the world that rays and pointers can hit.
class HitBox : public Component {
public:
    // In the object's own space.
    glm::vec3 center{0};
    glm::vec3 size{1};

    // Returns the distance along the ray to the box, or nothing if the ray misses it.
    std::optional<float> FindDistance(const Ray& ray) const;

private:
    ENGINE_CLASS(HitBox, (Component), (center, size))
};

struct RayHit {
    Ref<SceneObject> object;
    float distance = 0;
};

// Returns up to 8 hit boxes on these layers that a ray of this length hits, nearest first.
std::vector<RayHit> CastRay(const Ray& ray, LayerMask layers, float length = 100);

// Returns where a ray hits the ground (y = 0), or nothing if it misses.
std::optional<glm::vec3> FindGroundPoint(const Ray& ray);

}  // namespace engine
