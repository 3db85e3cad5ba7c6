#pragma once

#include "engine/particles/ParticleSystem.h"
#include "foundation/audio/ClipPreset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/PooledGameEntityView.h"

// Bodies of spells that are units of their own. Their particles start, pause and end together with the unit.
namespace presentation {

class FXGameView : public PooledGameEntityView {
public:
    void OnCreated() override;
    void OnEnabled() override { Begin(); }
    void OnDisabled() override { enable = false; }

protected:
    void OnRegister() override;
    void OnFetch() override { Begin(); }

    void Begin();
    virtual void End();
    // Advances the particles, as if they had been running before the battle was restored.
    void OnGameRestored(const battle::GameRestoredEvent&);
    void OnGamePause(const battle::GamePauseEvent& event);

    engine::Ref<engine::ParticleSystem> system;
    // The particles below "system" that a flying spell leaves behind, if any.
    engine::Ref<engine::ParticleSystem> trail;
    // Whether the particles are running.
    bool enable = false;

private:
    void OnEntityDeath(const battle::EntityDeathEvent&) { End(); }
    void OnGameComplete(const battle::GameCompleteEvent&) { End(); }

    ENGINE_CLASS(FXGameView, (PooledGameEntityView), (system, trail))
};

class FrostWallGameView : public FXGameView {
    ENGINE_CLASS(FrostWallGameView, (FXGameView))
};

// A sphere that explodes when it ends. Before it flies, a genie holds it in its hand.
class FireSphereGameView : public FXGameView, public IGameEntityViewDeath {
public:
    void OnDeath() override { End(); }
    void SetParent(engine::Transform* value) { parent = value; }

    void OnUpdate() override;

protected:
    void OnFetch() override;
    void End() override;

private:
    engine::Ref<FXEntity> explosionFx;
    engine::Ref<foundation::ClipPreset> explosionClip;
    engine::Ref<engine::Transform> parent;

    ENGINE_CLASS(FireSphereGameView, (FXGameView, IGameEntityViewDeath), (explosionFx, explosionClip))
};

// The part of a vortex that moves on for a moment after the vortex has ended.
class FireVortexDeath : public engine::Component {
public:
    void Move(battle::QuestGame& newGame, const glm::vec3& newDirection, float speed);
    // Stops the movement, and returns the part to the middle of the vortex.
    void ResetLocalParameters();

    void OnUpdate() override;

private:
    battle::Ptr<battle::QuestGame> game;
    float moveSpeed = 0;
    float time = 0;
    glm::vec3 direction{0};
    bool isMoving = false;

    ENGINE_CLASS(FireVortexDeath, (engine::Component))
};

// A vortex of fire. After its end, a part of it moves on together with an effect of wind.
class FireVortexGameView : public FXGameView {
protected:
    void OnRegister() override;
    void OnFetch() override;

private:
    void OnStartVortex(const battle::StartVortexEvent&);
    void OnEndVortex(const battle::EndVortexEvent& event);

    engine::Ref<FireVortexDeath> death;
    engine::Ref<FXEntity> spellEndFxTemplate;
    engine::Ref<foundation::ClipPreset> spellSoundPreset;

    ENGINE_CLASS(FireVortexGameView, (FXGameView), (death, spellEndFxTemplate, spellSoundPreset))
};

}  // namespace presentation
