/*
 * Passes the events of the object's pool entity on to OnFetch() and OnRelease(). Destruction calls
 * OnRelease() too, so it can run twice for one body.
 */
#include "presentation/bodies/PooledGameEntityView.h"

#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(PooledGameEntityView);

void PooledGameEntityView::OnCreated() {
    poolEntity = GetSceneObject().FindComponent<PoolEntity>();
    if (!poolEntity) return;
    poolEntity->FetchEvent.Add(this, [this] { OnFetch(); });
    poolEntity->ReleaseEvent.Add(this, [this] { OnRelease(); });
}

void PooledGameEntityView::OnDestroyed() {
    GameEntityView::OnDestroyed();
    OnRelease();
}

}  // namespace presentation
