#pragma once

#include "presentation/bodies/GameEntityView.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// A view that also follows the way of its body out of the pool and back.
class PooledGameEntityView : public GameEntityView {
public:
    void OnCreated() override;
    void OnDestroyed() override;

protected:
    virtual void OnFetch() {}
    // Let go of everything that is held. Also when the body is destroyed.
    virtual void OnRelease() {}

    engine::Ref<PoolEntity> poolEntity;

    ENGINE_CLASS(PooledGameEntityView, (GameEntityView))
};

}  // namespace presentation
