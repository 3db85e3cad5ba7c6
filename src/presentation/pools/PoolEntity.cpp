/*
 * Moves an object between use and its pool, and counts its fetches so that a Fetched reference can
 * tell an earlier use from the current one.
 */
#include "presentation/pools/PoolEntity.h"

#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace presentation {

ENGINE_TYPE(PoolEntity);

namespace {

constexpr glm::vec3 InvalidPosition(100000, 1000000, 100000);

}  // namespace

void PoolEntity::Initialize(PoolSystem& pools, FXSystem& effects) {
    poolSystem = &pools;
    fxSystem = &effects;
}

void PoolEntity::OnPoolFetch() {
    isOut = true;
    fetches++;
    foundation::SetActiveIfNot(&GetSceneObject(), true);
    FetchEvent();
}

void PoolEntity::OnPoolRelease() {
    // Cleared before the event, so that a handler that releases the object again has no effect.
    isOut = false;
    ReleaseEvent();
    engine::SceneObject& object = GetSceneObject();
    // The first release comes from the pool right after creation, so the parent found then is the
    // one to return to later.
    if (std::exchange(wasReleased, true)) {
        if (defaultParent) object.SetParent(defaultParent);
    } else {
        defaultParent = object.GetParent();
    }
    GetTransform().SetPosition(InvalidPosition);
    foundation::SetActiveIfNot(&object, false);
}

}  // namespace presentation
