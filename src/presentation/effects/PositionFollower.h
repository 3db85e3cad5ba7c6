#pragma once

#include <functional>
#include <glm/vec3.hpp>

#include "presentation/pools/PoolEntity.h"

namespace presentation {

// Moves an effect together with a point of the world, such as the squad's position.
class PositionFollower : public engine::Component {
public:
    using PositionDelegate = std::function<glm::vec3()>;

    // Keeps the initial distance between the effect and the point.
    void Initiate(const glm::vec3& start, PositionDelegate delegate);

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    void OnFetch() { follow = true; }
    void OnRelease();

    engine::Ref<PoolEntity> poolEntity;
    bool follow = false;
    PositionDelegate positionDelegate;
    glm::vec3 offset{0};

    ENGINE_CLASS(PositionFollower, (engine::Component))
};

}  // namespace presentation
