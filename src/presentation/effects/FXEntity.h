#pragma once

#include <glm/vec3.hpp>

#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/particles/ParticleSystem.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// A pooled effect. It follows its owner, and returns to its pool when it is over.
class FXEntity : public PoolEntity {
public:
    void OnPoolFetch() override;
    void OnPoolRelease() override;

    virtual void StartEmission();
    // After ForceStop(), may be called in every frame until the effect is over.
    virtual void StopEmission();
    virtual bool IsPlaying() const;

    // The position is relative to the owner. Without followsPosition the effect at most rotates with it.
    void SetParent(engine::SceneObject* newOwner, const glm::vec3& newLocalPosition, bool followsPosition);
    // Stops the emission in the next frame. The effect is over when its particles are gone.
    void ForceStop() { stopFlag = true; }
    // Advances a running effect by some seconds.
    void Simulate(float time);

    void OnCreated() override;
    void OnLateUpdate() override;

protected:
    engine::Ref<engine::ParticleSystem> system;
    bool stopFlag = false;
    battle::Subscriptions subscriptions;

private:
    void OnGamePause(const battle::GamePauseEvent& event);

    engine::Ref<engine::SceneObject> owner;
    glm::vec3 localPosition{0};
    bool updatePosition = false;
    bool updateRotation = false;

    ENGINE_CLASS(FXEntity, (PoolEntity), (updateRotation))
};

// Lets an effect run out, and clears the reference to it.
inline void EndFx(Fetched<FXEntity>& held) {
    if (held) held->ForceStop();
    held = {};
}

}  // namespace presentation
