#pragma once

#include <glm/vec3.hpp>

namespace engine {
class Transform;
}

namespace presentation {

class BaseProjectileEntity;

// The trail of a projectile.
class ITrail {
public:
    virtual ~ITrail() = default;
    // Without a target, the trail ends where the projectile does.
    virtual void Initiate(BaseProjectileEntity& projectile, engine::Transform* target,
                          const glm::vec3& startPosition) = 0;
    virtual void Stop() = 0;
};

}  // namespace presentation
