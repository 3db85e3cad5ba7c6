#pragma once

#include "presentation/bodies/GameEntityView.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// A view that is notified when its body is taken from the pool and returned to it.
class PooledGameEntityView : public GameEntityView {
public:
    void OnCreated() override;
    void OnDestroyed() override;

protected:
    virtual void OnFetch() {}
    // Releases everything that the view holds. Also called when the body is destroyed.
    virtual void OnRelease() {}

    engine::Ref<PoolEntity> poolEntity;

    ENGINE_CLASS(PooledGameEntityView, (GameEntityView))
};

}  // namespace presentation
