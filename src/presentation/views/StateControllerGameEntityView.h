/*
 * Declares a view that holds a death figure from OnDeath until the figure has finished or the body
 * is released.
 */
#pragma once

#include "presentation/bodies/PooledGameEntityView.h"
#include "presentation/effects/DeathStateEntities.h"

namespace presentation {

// Replaces a dying body by a figure that plays its death.
class StateControllerGameEntityView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    void OnDeath() override;

    void OnCreated() override;

protected:
    void OnFetch() override;
    // If the body is released in the middle of its death, the figure goes back as well and isn't
    // left in the scene.
    void OnRelease() override { DeathComplete(); }

private:
    void DeathComplete();
    void ClearFx();

    engine::Ref<DeathStateEntity> deathState;
    Fetched<DeathStateEntity> currentDeathState;
    engine::Ref<engine::SpriteRenderer> skinnedMeshRenderer;
    engine::Ref<engine::Animator> animator;
    std::vector<engine::Ref<engine::ParticleSystem>> systems;

    ENGINE_CLASS(StateControllerGameEntityView, (PooledGameEntityView, IGameEntityViewDeath), (deathState))
};

}  // namespace presentation
