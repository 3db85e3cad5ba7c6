/*
 * Flies pooled projectiles along a curve for a given time, and releases them at the end. A derived
 * class prepares its curve and calls StartFlight; OnUpdate then asks GetPlace for the position and
 * calls OnFlown, where explosions are triggered. The share of the flight in "percent" connects
 * these steps. Since projectiles are reused, the state of the last flight is reset on release or
 * at the next start.
 */
#include "presentation/effects/ProjectileEntity.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/stepping/QuestGame.h"
#include "engine/Engine.h"
#include "engine/types/DefineType.h"
#include "presentation/PresentationEvents.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(BaseProjectileEntity);
ENGINE_TYPE(ProjectileEntity);
ENGINE_TYPE(GoblinBombProjectileEntity);
ENGINE_TYPE(PositionalProjectileEntity);

namespace {

// From this distance on, projectiles are thrown at the steepest angle.
constexpr float maxDistance = 10;
constexpr float steepest = 45;

}  // namespace

void BaseProjectileEntity::StartFlight(const engine::Transform& start, const glm::vec3& place,
                                       float seconds) {
    GetTransform().SetPosition(place);
    GetTransform().SetRotation(start.GetRotation());
    // Equal positions mean that there is no direction yet, so the projectile keeps the rotation of
    // its start until it has moved.
    position = lastPosition = place;
    time = seconds;
    timer = percent = 0;
    startUpdate = true;
}

void BaseProjectileEntity::OnUpdate() {
    if (!startUpdate || poolSystem->IsPaused()) return;
    timer += engine::Engine::Get().time.frame;
    const glm::vec3 direction = position - lastPosition;
    // Faces along the previous step. A zero step has no direction to look in and leaves the
    // rotation alone.
    if (glm::length(direction) > 0) GetTransform().SetRotation(engine::LookRotation(direction));
    lastPosition = position;
    // Uses the share from the previous update, so the first update shows the start of the curve.
    position = GetPlace(percent);
    GetTransform().SetPosition(position);
    // A flight without a positive duration is over in its first update, and nothing is divided by
    // zero.
    percent = time > 0 ? std::clamp(timer / time, 0.0f, 1.0f) : 1;
    OnFlown();
    // Released after OnFlown, so that an explosion set to a share of 1 is still played.
    if (percent >= 1) poolSystem->Release(this);
}

void BaseProjectileEntity::OnPoolRelease() {
    timer = 0;
    startUpdate = false;
    PoolEntity::OnPoolRelease();
}

void ProjectileEntity::InstantiateProjectile(const engine::Transform& start, engine::Transform& target,
                                             float seconds, const glm::vec3& handler1,
                                             const glm::vec3& handler2) {
    InstantiateProjectile(start, target.GetPosition(), seconds, handler1, handler2);
    // Must follow the call, because the other overload clears targetSocket. OnStarted therefore
    // runs before the target is set.
    targetSocket = &target;
}

void ProjectileEntity::InstantiateProjectile(const engine::Transform& start, const glm::vec3& target,
                                             float seconds, const glm::vec3& handler1,
                                             const glm::vec3& handler2) {
    spline = {start.GetPosition(), handler1, handler2, target};
    targetSocket = nullptr;
    StartFlight(start, spline.p0, seconds);
    OnStarted();
}

glm::vec3 ProjectileEntity::GetPlace(float share) {
    // Moves the end of the curve along with the target. Without a target, the last known end
    // stays, and GetEnd returns it too.
    if (targetSocket) spline.p3 = targetSocket->GetPosition();
    return spline.GetPosition(share);
}

void ProjectileEntity::OnPoolRelease() {
    targetSocket = nullptr;
    BaseProjectileEntity::OnPoolRelease();
}

void ProjectileExplosion::PlayInTime(float share, const glm::vec3& place, FXSystem& fxSystem,
                                     const PoolSystem& poolSystem) {
    // Plays once per flight, in the first frame that reaches the threshold. With percent = 0.8 and
    // shares of 0.7, 0.85 and 0.9, that is at 0.85.
    if (isOver || share < percent) return;
    isOver = true;
    fxSystem.Play(effect.Get(), place, nullptr, Placement::Global);
    if (const auto game = poolSystem.GetGame(); game && sound)
        game->Send(PlayGlobalSoundEvent{sound, priority});
}

void PositionalProjectileEntity::InstatiateProjectile(const engine::Transform& start, const glm::vec3& target,
                                                      float seconds) {
    const glm::vec3 from = start.GetPosition();
    // The angle grows in proportion to the distance: 4 units give 4 / 10 * 45 = 18, and 10 units
    // or more give 45.
    curve = {from, target, std::min(glm::distance(target, from) / maxDistance, 1.0f) * steepest};
    StartFlight(start, from, seconds);
    // The object may come from an earlier flight whose explosion was already played.
    explosion.isOver = false;
}

}  // namespace presentation
