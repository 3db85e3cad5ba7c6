#pragma once

#include <functional>

#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/animation/Animator.h"
#include "engine/scene/SpriteRenderer.h"
#include "engine/tweens/Curve.h"
#include "engine/tweens/Sequence.h"
#include "presentation/effects/FXEntity.h"

// Figures that replace a body to play a special death.
namespace presentation {

class DeathStateEntity : public PoolEntity {
public:
    // Calls the callback once, when the death or the battle is over.
    virtual void PlayDeath(std::function<void()> complete) { deathComplete = std::move(complete); }
    // These two copy the look of the dying unit.
    void SyncAnimator(const engine::Animator* characterAnimator, const std::string& pictures);
    void SyncSkinnedMeshRenderer(const engine::SpriteRenderer* renderer);

    void OnPoolFetch() override;
    void OnPoolRelease() override;

protected:
    // Dissolves the material after a delay, and then calls Complete().
    void Dissolve(engine::Material& material, float delay, float time);
    void Complete();

    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::SpriteRenderer> meshRenderer;
    bool paused = false;

private:
    void OnGamePauseEvent(const battle::GamePauseEvent& event);
    void OnGameComplete(const battle::GameCompleteEvent&) { Complete(); }

    std::function<void()> deathComplete;
    engine::Sequence allSequences;
    battle::Subscriptions subscriptions;

    ENGINE_CLASS(DeathStateEntity, (PoolEntity), (animator, meshRenderer))
};

// A death by explosion.
class ExplosionDeathStateEntity : public DeathStateEntity {
public:
    void PlayDeath(std::function<void()> complete) override;

private:
    float time = 1;
    float delay = 0.5f;
    engine::Ref<FXEntity> fx;

    ENGINE_CLASS(ExplosionDeathStateEntity, (DeathStateEntity), (time, delay, fx))
};

// A body that dissolves into specks of light in its own colours.
class GenieDeathStateEntity : public DeathStateEntity {
public:
    void PlayDeath(std::function<void()> complete) override;

private:
    float delay = 0.5f;
    float time = 2;
    engine::Ref<engine::Material> deathTemplateMaterial;
    std::unique_ptr<engine::Material> deathMaterial;

    ENGINE_CLASS(GenieDeathStateEntity, (DeathStateEntity), (delay, time, deathTemplateMaterial))
};

// A body that sinks into the ground.
class MoveUndergroundDeathStateEntity : public DeathStateEntity {
public:
    void PlayDeath(std::function<void()> complete) override;

    void OnUpdate() override;

private:
    engine::Ref<FXEntity> deathEffect;
    // The height to which the body sinks.
    float landTarget = -4;
    float timeToHide = 1;
    float timeToWait = 0;
    engine::Curve curve = engine::Curve::MakeEaseInOut();
    float time = 0;

    ENGINE_CLASS(MoveUndergroundDeathStateEntity, (DeathStateEntity),
                 (deathEffect, landTarget, timeToHide, timeToWait, curve))
};

}  // namespace presentation
