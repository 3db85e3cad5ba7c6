#pragma once

#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/animation/Animator.h"
#include "engine/tweens/Curve.h"
#include "presentation/effects/ProjectileEntity.h"

namespace presentation {

// The remains of a stone, which fall, lie for a while, and sink into the ground.
class StoneCrushEntity : public PoolEntity {
public:
    void OnPoolFetch() override;
    void OnPoolRelease() override;
    void OnUpdate() override;

private:
    void OnGamePause(const battle::GamePauseEvent& event);

    float heightTarget = 0;
    float landTarget = -1;
    float timeToHide = 1;
    float timeToWait = 2;
    engine::Curve curve = engine::Curve::MakeEaseInOut();
    engine::Ref<engine::Animator> animator;
    bool active = false;
    float time = 0;
    battle::Subscriptions subscriptions;

    ENGINE_CLASS(StoneCrushEntity, (PoolEntity), (heightTarget, landTarget, timeToHide, timeToWait, curve))
};

// Leaves the remains where the stone's projectile ends.
class StoneCrushCreator : public engine::Component {
public:
    void OnCreated() override;

private:
    void OnRelease();

    engine::Ref<PoolEntity> stoneCrushEffect;
    engine::Ref<engine::SceneObject> stone;
    engine::Ref<BaseProjectileEntity> projectileEntity;

    ENGINE_CLASS(StoneCrushCreator, (engine::Component), (stoneCrushEffect, stone))
};

}  // namespace presentation
