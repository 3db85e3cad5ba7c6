/*
 * Moves a pooled object after a point that a delegate supplies. Movement needs both a fetch from
 * the pool, which sets the follow flag, and a call of Initiate with a usable delegate. A release
 * undoes both, so each new use needs its own Initiate.
 */
#include "presentation/effects/PositionFollower.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(PositionFollower);

void PositionFollower::OnCreated() {
    poolEntity = GetSceneObject().FindComponent<PoolEntity>();
    if (!poolEntity) return;
    poolEntity->FetchEvent.Add<&PositionFollower::OnFetch>(this);
    poolEntity->ReleaseEvent.Add<&PositionFollower::OnRelease>(this);
}

void PositionFollower::OnDestroyed() {
    positionDelegate = nullptr;
    if (!poolEntity) return;
    poolEntity->FetchEvent.Remove<&PositionFollower::OnFetch>(this);
    poolEntity->ReleaseEvent.Remove<&PositionFollower::OnRelease>(this);
}

void PositionFollower::OnRelease() {
    follow = false;
    // Also frees whatever the delegate has captured, while the object waits in its pool.
    positionDelegate = nullptr;
}

void PositionFollower::Initiate(const glm::vec3& start, PositionDelegate delegate) {
    positionDelegate = std::move(delegate);
    if (!positionDelegate) return;
    GetTransform().SetPosition(start);
    // With the start at x = 2 and the point at x = 5, the offset is 3. When the point reaches 9,
    // the object heads for 6.
    offset = positionDelegate() - start;
}

void PositionFollower::OnUpdate() {
    if (!follow || !positionDelegate) return;
    // The share of the remaining way that is covered in this frame: half of it at 0.02 seconds,
    // and the whole way from 0.04 seconds on. The clamp prevents overshooting in long frames.
    const float share = std::clamp(engine::Engine::Get().time.frame * 25, 0.0f, 1.0f);
    GetTransform().SetPosition(glm::mix(GetTransform().GetPosition(), positionDelegate() - offset, share));
}

}  // namespace presentation
