#pragma once

#include <functional>

#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/animation/Animator.h"
#include "engine/scene/SpriteRenderer.h"
#include "engine/tweens/Curve.h"
#include "engine/tweens/Sequence.h"
#include "presentation/effects/FXEntity.h"

// Figures that take the place of a body to die in a way of their own.
namespace presentation {

class DeathStateEntity : public PoolEntity {
public:
    // The callback is called once: when the death is over, or the battle.
    virtual void PlayDeath(std::function<void()> complete) { deathComplete = std::move(complete); }
    // These make it look like the one that dies.
    void SyncAnimator(const engine::Animator* characterAnimator, const std::string& pictures);
    void SyncSkinnedMeshRenderer(const engine::SpriteRenderer* renderer);

    void OnPoolFetch() override;
    void OnPoolRelease() override;

protected:
    // Burns the material away after a while, and is over then.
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

// Bursts.
class ExplosionDeathStateEntity : public DeathStateEntity {
public:
    void PlayDeath(std::function<void()> complete) override;

private:
    float time = 1;
    float delay = 0.5f;
    engine::Ref<FXEntity> fx;

    ENGINE_CLASS(ExplosionDeathStateEntity, (DeathStateEntity), (time, delay, fx))
};

// Fades into specks of light, in the colors that it had.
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

// Sinks into the ground.
class MoveUndergroundDeathStateEntity : public DeathStateEntity {
public:
    void PlayDeath(std::function<void()> complete) override;

    void OnUpdate() override;

private:
    engine::Ref<FXEntity> deathEffect;
    // Its height at the end.
    float landTarget = -4;
    float timeToHide = 1;
    float timeToWait = 0;
    engine::Curve curve = engine::Curve::MakeEaseInOut();
    float time = 0;

    ENGINE_CLASS(MoveUndergroundDeathStateEntity, (DeathStateEntity),
                 (deathEffect, landTarget, timeToHide, timeToWait, curve))
};

}  // namespace presentation
