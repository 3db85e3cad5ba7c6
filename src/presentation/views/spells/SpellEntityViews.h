#pragma once

#include "engine/particles/ParticleSystem.h"
#include "foundation/audio/ClipPreset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/PooledGameEntityView.h"

// The bodies of spells that are units of their own: particles that begin, stand still and end with them.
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
    // After a restored battle it is as if it had burnt for a while.
    void OnGameRestored(const battle::GameRestoredEvent&);
    void OnGamePause(const battle::GamePauseEvent& event);

    engine::Ref<engine::ParticleSystem> system;
    // It runs for somebody who lives.
    bool enable = false;

private:
    void OnEntityDeath(const battle::EntityDeathEvent&) { End(); }
    void OnGameComplete(const battle::GameCompleteEvent&) { End(); }

    ENGINE_CLASS(FXGameView, (PooledGameEntityView), (system))
};

class FrostWallGameView : public FXGameView {
    ENGINE_CLASS(FrostWallGameView, (FXGameView))
};

// Bursts when it ends. A genie holds one in its hand before it flies.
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

// The part of a vortex that drifts on when it ends.
class FireVortexDeath : public engine::Component {
public:
    void Move(battle::QuestGame& newGame, const glm::vec3& newDirection, float speed);
    // Back to where it belongs.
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

// Drifts on when it ends, and leaves a wind that does so, too.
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
