#pragma once

#include "engine/scene/SceneObject.h"
#include "foundation/SceneHelpers.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// A piece of the landscape with an effect that slow devices do without.
class EnvironmentEntity : public PoolEntity {
public:
    void SetActiveFx(bool value) { foundation::SetActiveIfNot(fx.Get(), value); }

private:
    engine::Ref<engine::SceneObject> fx;

    ENGINE_CLASS(EnvironmentEntity, (PoolEntity), (fx))
};

}  // namespace presentation
