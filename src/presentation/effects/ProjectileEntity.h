#pragma once

#include "engine/scene/Transform.h"
#include "foundation/audio/ClipPreset.h"
#include "foundation/audio/SoundPlayer.h"
#include "presentation/effects/BSpline.h"
#include "presentation/effects/BallisticCurve.h"
#include "presentation/effects/FXEntity.h"

namespace presentation {

// The visible part of a projectile. It flies independently of the simulation, and then returns to its pool.
class BaseProjectileEntity : public PoolEntity {
public:
    bool IsActive() const { return GetSceneObject().IsActive(); }
    bool IsFlying() const { return startUpdate; }
    // Empty if the projectile leaves no trail.
    std::string GetFxTrailName() const { return fxTrail ? fxTrail->GetPoolName() : std::string(); }

    void OnPoolRelease() override;
    void OnUpdate() override;

protected:
    void StartFlight(const engine::Transform& start, const glm::vec3& place, float seconds);
    // The position after this share of the flight, from 0 to 1.
    virtual glm::vec3 GetPlace(float) { return GetTransform().GetPosition(); }
    // Called in every frame of the flight, after the projectile was moved.
    virtual void OnFlown() {}

    float percent = 0;

private:
    engine::Ref<PoolEntity> fxTrail;
    float time = 0;
    float timer = 0;
    glm::vec3 position{0};
    glm::vec3 lastPosition{0};
    bool startUpdate = false;

    ENGINE_CLASS(BaseProjectileEntity, (PoolEntity), (fxTrail))
};

// An arrow and the like: flies to a point, or to a target that may move.
class ProjectileEntity : public BaseProjectileEntity {
public:
    void InstantiateProjectile(const engine::Transform& start, engine::Transform& target, float seconds,
                               const glm::vec3& handler1, const glm::vec3& handler2);
    void InstantiateProjectile(const engine::Transform& start, const glm::vec3& target, float seconds,
                               const glm::vec3& handler1, const glm::vec3& handler2);

    void OnPoolRelease() override;

protected:
    glm::vec3 GetPlace(float share) override;
    const glm::vec3& GetEnd() const { return spline.p3; }
    virtual void OnStarted() {}

private:
    BSpline spline;
    engine::Ref<engine::Transform> targetSocket;

    ENGINE_CLASS(ProjectileEntity, (BaseProjectileEntity))
};

// An explosion that is played when "percent" of the flight is over, from 0 to 1.
struct ProjectileExplosion {
    engine::Ref<FXEntity> effect;
    engine::Ref<foundation::ClipPreset> sound;
    foundation::Priority priority = foundation::Priority::HIGH_PRIORITY;
    float percent = 1;

    bool isOver = false;

    void PlayInTime(float share, const glm::vec3& place, FXSystem& fxSystem, const PoolSystem& poolSystem);
};
BOOST_DESCRIBE_STRUCT(ProjectileExplosion, (), (effect, sound, priority, percent))

class GoblinBombProjectileEntity : public ProjectileEntity {
protected:
    void OnStarted() override { explosion.isOver = false; }
    void OnFlown() override { explosion.PlayInTime(percent, GetEnd(), *fxSystem, *poolSystem); }

private:
    ProjectileExplosion explosion;

    ENGINE_CLASS(GoblinBombProjectileEntity, (ProjectileEntity), (explosion))
};

// A projectile that is lobbed at a position. The farther it flies, the steeper the throw.
class PositionalProjectileEntity : public BaseProjectileEntity {
public:
    void InstatiateProjectile(const engine::Transform& start, const glm::vec3& target, float seconds);

protected:
    glm::vec3 GetPlace(float share) override { return curve.GetPosition(share); }
    void OnFlown() override { explosion.PlayInTime(percent, curve.end, *fxSystem, *poolSystem); }

private:
    ProjectileExplosion explosion;
    BallisticCurve curve;

    ENGINE_CLASS(PositionalProjectileEntity, (BaseProjectileEntity), (explosion))
};

}  // namespace presentation
