/*
 * Draws a line through the latest places of a projectile, adding a point with each update.
 * Initiate ties a fetched trail to its projectile, and OnUpdate then moves it through its states:
 * it grows, keeps its length, shrinks after the flight, and waits for the particles before it
 * returns to the pool. Nothing advances while the pool system is paused.
 */
#include "presentation/effects/TrailEntity.h"

#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/types/DefineType.h"
#include "presentation/effects/ProjectileEntity.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(TrailEntity);

namespace {

// Seconds for which the last particles may still glow.
constexpr float afterglow = 1;
// Pooled objects are parked far away. A projectile beyond this distance has returned to its pool.
constexpr float farAway = 1000;

}  // namespace

void TrailEntity::OnCreated() {
    line = GetSceneObject().FindComponent<engine::LineRenderer>();
    system = GetSceneObject().FindComponentBelow<engine::ParticleSystem>(engine::Look::InactiveToo);
}

void TrailEntity::OnPoolFetch() {
    PoolEntity::OnPoolFetch();
    Clear();
    timer = 0;
    // Must come after Clear, which stops the emission.
    if (system) system->Play();
}

void TrailEntity::OnPoolRelease() {
    PoolEntity::OnPoolRelease();
    timer = 0;
    Clear();
}

// Call this after the fetch, because OnPoolFetch clears the projectile and the target. The pool
// methods leave the state alone, so only this call sets it back to Start.
void TrailEntity::Initiate(BaseProjectileEntity& newProjectile, engine::Transform* target,
                           const glm::vec3& startPosition) {
    positions.clear();
    state = State::Start;
    timer = 0;
    projectile = &newProjectile;
    targetTransform = target;
    GetTransform().SetPosition(startPosition);
}

// Ends the trail at once, without shortening it or waiting for the afterglow.
void TrailEntity::Stop() {
    Clear();
    poolSystem->Release(this);
}

void TrailEntity::OnUpdate() {
    if (poolSystem->IsPaused()) return;
    const glm::vec3 place = GetTransform().GetPosition();
    const BaseProjectileEntity* shot = projectile.Get();
    const bool isFlying = shot && shot->IsFlying();
    switch (state) {
        case State::Start:
        case State::Loop:
            if (!isFlying) {
                state = State::End;
                break;
            }
            positions.push_back(place);
            // With trailSize 2 and points 0.5 apart, the fifth point brings the length to 2 and
            // starts Loop. The sixth makes it 2.5, so the oldest point is dropped.
            if (GetLength() < static_cast<float>(trailSize)) break;
            state = State::Loop;
            while (positions.size() > 1 && GetLength() > static_cast<float>(trailSize)) positions.pop_front();
            break;
        case State::End:
            Shorten();
            break;
        case State::Release:
            timer += engine::Engine::Get().time.frame;
            if (timer >= afterglow) return poolSystem->Release(this);
            break;
    }
    // Move the trail after the line was extended, so that the line stays a frame behind the projectile.
    if (isFlying && glm::distance(shot->GetTransform().GetPosition(), place) < farAway)
        GetTransform().SetPosition(shot->GetTransform().GetPosition());
    ShowLine();
}

// Removes one point per update in both cases. With a target T, the points A, B, C become C, T, so
// the line is drawn into the target; without one they become B, C.
void TrailEntity::Shorten() {
    if (targetTransform && !positions.empty()) {
        positions.push_back(targetTransform->GetPosition());
        positions.pop_front();
    }
    if (!positions.empty()) positions.pop_front();
    if (!positions.empty()) return;
    Clear();
    // The timer is still 0 from Initiate, so the afterglow is counted from here.
    state = State::Release;
}

float TrailEntity::GetLength() const {
    float length = 0;
    for (size_t i = 1; i < positions.size(); i++) length += glm::distance(positions[i - 1], positions[i]);
    return length;
}

void TrailEntity::ShowLine() {
    // Reversed, so that the line begins at its newest point.
    if (line) line->SetPoints({positions.rbegin(), positions.rend()});
}

void TrailEntity::Clear() {
    positions.clear();
    ShowLine();
    projectile = {};
    targetTransform = nullptr;
    if (system) system->StopEmitting();
}

}  // namespace presentation
