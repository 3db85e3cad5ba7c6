#pragma once

#include <glm/vec3.hpp>

#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/particles/ParticleSystem.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// An effect that is played again and again. It follows its owner and goes back to its pool when it is over.
class FXEntity : public PoolEntity {
public:
    void OnPoolFetch() override;
    void OnPoolRelease() override;

    virtual void StartEmission();
    // May be called more than once.
    virtual void StopEmission();
    virtual bool IsPlaying() const;

    // The place counts from the owner's. An owner that isn't followed may still be turned with.
    void SetParent(engine::SceneObject* newOwner, const glm::vec3& newLocalPosition, bool followsPosition);
    // Lets it end by itself, from the next frame on.
    void ForceStop() { stopFlag = true; }
    // Brings a running effect to its moment.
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

// Lets a held effect die out, and forgets it.
inline void EndFx(Fetched<FXEntity>& held) {
    if (held) held->ForceStop();
    held = {};
}

}  // namespace presentation
