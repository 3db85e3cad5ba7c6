/*
 * Replaces a finished projectile with remains that settle, wait, sink and vanish.
 * StoneCrushCreator listens for the projectile's release and fetches the effect from the pool at
 * that place. From then on StoneCrushEntity runs on its own clock, which stands still during a
 * pause, and releases itself at the end or as soon as the game is no longer playing.
 */
#include "presentation/effects/StoneCrush.h"

#include <algorithm>
#include <glm/common.hpp>

#include "battle/stepping/QuestGame.h"
#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(StoneCrushEntity);
ENGINE_TYPE(StoneCrushCreator);

namespace {

constexpr float fallSpeed = 15;

}  // namespace

void StoneCrushEntity::OnPoolFetch() {
    PoolEntity::OnPoolFetch();
    if (const auto game = poolSystem->GetGame())
        subscriptions.AddView<&StoneCrushEntity::OnGamePause>(game->Mediator(), this);
    if (!animator) animator = GetSceneObject().FindComponent<engine::Animator>();
    if (animator) animator->SetEnabled(true);
    active = true;
    time = 0;
}

void StoneCrushEntity::OnPoolRelease() {
    // Without this, each new fetch would add another subscription to those of earlier uses.
    subscriptions.Clear();
    PoolEntity::OnPoolRelease();
}

void StoneCrushEntity::OnGamePause(const battle::GamePauseEvent& event) {
    active = !event.paused;
    if (animator) animator->SetEnabled(active);
}

void StoneCrushEntity::OnUpdate() {
    if (!active || !IsOut()) return;
    const auto game = poolSystem->GetGame();
    if (game && !game->GamePlaying) return poolSystem->Release(this);
    const float frame = engine::Engine::Get().time.frame;
    time += frame;
    glm::vec3 place = GetTransform().GetPosition();
    if (time < timeToWait) {
        // Moves up or down by at most 15 units a second without overshooting: a frame of 0.02
        // seconds allows 0.3 units.
        place.y += std::clamp(heightTarget - place.y, -frame * fallSpeed, frame * fallSpeed);
    } else {
        // With a wait of 2 and a hide time of 1, share is 0.5 at 2.5 seconds, and the release
        // comes at 3.
        const float share = (time - timeToWait) / timeToHide;
        place.y = glm::mix(heightTarget, landTarget, std::clamp(curve.Evaluate(share), 0.0f, 1.0f));
        if (share >= 1) return poolSystem->Release(this);
    }
    GetTransform().SetPosition(place);
}

void StoneCrushCreator::OnCreated() {
    projectileEntity = GetSceneObject().FindComponent<BaseProjectileEntity>();
    if (projectileEntity) projectileEntity->ReleaseEvent.Add(this, [this] { OnRelease(); });
}

void StoneCrushCreator::OnRelease() {
    // This handler is added only if a projectile was found. The stone is merely tested for being
    // set, as the position comes from this object.
    PoolSystem* const pools = stone && stoneCrushEffect ? projectileEntity->GetPools() : nullptr;
    PoolEntity* const crushed = pools ? pools->Fetch(stoneCrushEffect->GetPoolName()) : nullptr;
    if (!crushed) return;
    crushed->GetTransform().SetPosition(GetTransform().GetPosition());
    crushed->GetTransform().SetRotation(engine::RotationFromAngles({0, 180, 0}));
}

}  // namespace presentation
