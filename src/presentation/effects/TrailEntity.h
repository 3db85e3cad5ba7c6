/*
 * Declares a pooled line that a projectile controls through ITrail. Initiate starts it, OnUpdate
 * does the work on each update, and it releases itself unless Stop ends it sooner.
 */
#pragma once

#include <deque>

#include "engine/particles/LineRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "presentation/effects/ITrail.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// The last stretch of a projectile's path. After the flight, the trail shortens point by point.
class TrailEntity : public PoolEntity, public ITrail {
public:
    void Initiate(BaseProjectileEntity& newProjectile, engine::Transform* target,
                  const glm::vec3& startPosition) override;
    void Stop() override;

    void OnCreated() override;
    void OnPoolFetch() override;
    void OnPoolRelease() override;
    void OnUpdate() override;

private:
    // Passed through in this order, but a flight that ends before the full length is reached goes
    // from Start straight to End.
    enum class State { Start, Loop, End, Release };

    float GetLength() const;
    void Shorten();
    void Clear();
    void ShowLine();

    // A length in scene units, not a number of points.
    int trailSize = 2;
    std::deque<glm::vec3> positions;  // the oldest first
    engine::Ref<engine::LineRenderer> line;
    engine::Ref<engine::ParticleSystem> system;
    Fetched<BaseProjectileEntity> projectile;
    engine::Ref<engine::Transform> targetTransform;
    State state = State::Start;
    // Seconds spent in Release.
    float timer = 0;

    ENGINE_CLASS(TrailEntity, (PoolEntity, ITrail), (trailSize))
};

}  // namespace presentation
