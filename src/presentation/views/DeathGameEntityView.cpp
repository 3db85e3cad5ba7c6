/*
 * Reacts to a unit's death event by leaving remains, effects and a sound behind. OnEntityDeath
 * first decides whether the usual remains appear through ShowDeath, then picks one ending: ice, a
 * burst, or the plain death clip. The remains come from a pool and are held in currentDeath until
 * the next death or the release of this view gives them back.
 */
#include "presentation/views/DeathGameEntityView.h"

#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/SocketsContainer.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(DeathGameEntityView);

namespace {

// The middle of a body without sockets.
constexpr glm::vec3 chest(0, 1.2f, 0);

}  // namespace

void DeathGameEntityView::OnRelease() {
    if (PoolSystem* pools = currentDeath ? currentDeath->GetPools() : nullptr)
        pools->Release(currentDeath.Get());
    // The emptied reference makes a second release do nothing, so ShowDeath can call this method
    // without checking.
    currentDeath = {};
}

void DeathGameEntityView::OnEntityDeath(const battle::EntityDeathEvent& event) {
    const auto config = game->CurrentFrame->GetConfig(event.entityRef);
    // A unit without a config counts as exploding. A SnowWarg does so only if its config sets
    // death_cold_damage_effect, but it still gets the ice or sound below.
    const bool explodes = !config || config->GetName() != "SnowWarg" ||
                          config->GetBoolValue(battle::Parameter::death_cold_damage_effect, false);
    if (explodes) ShowDeath();
    if (event.frost) return ShowFrozenDeath();
    if (config && config->GetBoolValue(battle::Parameter::suicide, false)) {
        FxSystem().Play(burstFX.Get(), GetTransform().GetPosition(), &GetSceneObject(), Placement::Global);
        Send(PlaySoundEvent{burstClip, Mixers::DEATH, true});
    }
    Send(PlaySoundEvent{deathClip, Mixers::DEATH, true});
}

void DeathGameEntityView::ShowDeath() {
    // Remains of an earlier death go back to their pool first, because the fetch below overwrites
    // currentDeath.
    OnRelease();
    const glm::vec3 place = GetTransform().GetPosition();
    if (PoolSystem* pools = death && poolEntity ? poolEntity->GetPools() : nullptr) {
        currentDeath = pools->Fetch(death->GetPoolName());
        if (currentDeath) {
            currentDeath->GetTransform().SetPosition(place);
            currentDeath->GetTransform().SetRotation(engine::RotationFromAngles(rotation0));
        }
    }
    for (const auto& effect : deathFX)
        FxSystem().Play(effect.Get(), place, &GetSceneObject(), Placement::Global);
}

void DeathGameEntityView::ShowFrozenDeath() {
    const auto* sockets = GetSceneObject().FindComponent<SocketsContainer>();
    // Don't attach the ice to the socket, which belongs to a picture with a scale of its own.
    const glm::vec3 place =
        sockets ? sockets->GetHitSocket().GetPosition() : GetTransform().GetPosition() + chest;
    // The ice gets no scene object, unlike the other effects, because the body is hidden just
    // below. Without sockets, a unit at (2, 0, 3) gets its ice at (2, 1.2, 3).
    FXEntity* const ice = FxSystem().Play(deathFrostEffect.Get(), place, nullptr, Placement::Global);
    if (ice) ice->GetTransform().SetLocalScale(glm::vec3(scale));
    Send(PlaySoundEvent{deathFrostClip, Mixers::DEATH, true});
    // Hide the body, which the ice replaces.
    Send(battle::DestroyEvent{});
}

}  // namespace presentation
