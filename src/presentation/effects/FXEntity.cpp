/*
 * Runs a particle effect from its fetch to its return to the pool. OnPoolFetch() clears the owner
 * and the stop flag, so SetParent() and ForceStop() have to come after it. In each late update the
 * effect first follows its owner, then either has fxSystem end it, if nothing plays any more, or
 * carries out a requested stop.
 */
#include "presentation/effects/FXEntity.h"

#include "battle/stepping/QuestGame.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(FXEntity);

void FXEntity::OnCreated() { system = GetSceneObject().FindComponent<engine::ParticleSystem>(); }

void FXEntity::OnPoolFetch() {
    if (const auto game = poolSystem->GetGame())
        subscriptions.AddView<&FXEntity::OnGamePause>(game->Mediator(), this);
    PoolEntity::OnPoolFetch();
    owner = nullptr;
    stopFlag = false;
    localPosition = {};
}

void FXEntity::OnPoolRelease() {
    subscriptions.Clear();
    // Removes particles that are still in the air, or the next use would begin with them.
    if (system) {
        system->StopEmitting();
        system->Clear();
    }
    PoolEntity::OnPoolRelease();
}

void FXEntity::SetParent(engine::SceneObject* newOwner, const glm::vec3& newLocalPosition,
                         bool followsPosition) {
    owner = newOwner;
    localPosition = newLocalPosition;
    updatePosition = followsPosition;
    if (owner) GetTransform().SetPosition(owner->GetTransform().GetPosition() + localPosition);
}

void FXEntity::StartEmission() {
    if (system) system->Play();
}

void FXEntity::StopEmission() {
    if (system) system->StopEmitting();
}

bool FXEntity::IsPlaying() const { return system && system->IsAlive(); }

void FXEntity::Simulate(float time) {
    if (system) system->Advance(time, true);
}

void FXEntity::OnLateUpdate() {
    if (owner) {
        const engine::Transform& leader = owner->GetTransform();
        // The offset stays in world axes: (1, 0, 0) remains on the x side even when the owner
        // turns.
        if (updatePosition) GetTransform().SetPosition(leader.GetPosition() + localPosition);
        if (updateRotation) GetTransform().SetRotation(leader.GetRotation());
    }
    if (!IsPlaying()) {
        if (fxSystem) fxSystem->StopImmediately(this);
    } else if (stopFlag) {
        StopEmission();
    }
}

void FXEntity::OnGamePause(const battle::GamePauseEvent& event) {
    // An effect that is running out is left alone, because Play() after the pause would start its
    // emission again.
    if (!system || stopFlag || !GetSceneObject().IsActiveInHierarchy()) return;
    event.paused ? system->Pause() : system->Play();
}

}  // namespace presentation
