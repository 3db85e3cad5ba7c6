#pragma once

#include <vector>

#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/animation/Animator.h"
#include "foundation/audio/ClipPreset.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// The shadow of a dragon that flies over the squad.
class DragonShadowEntity : public PoolEntity {
public:
    void PlayAnimation(const glm::vec3& position, float seconds);
    bool Complete() const { return currentTime >= liveTime; }

    void OnCreated() override;
    void OnUpdate() override;
    void OnPoolFetch() override;
    void OnPoolRelease() override;

private:
    void OnGamePauseEvent(const battle::GamePauseEvent& event);

    // Each flight uses a random state machine.
    std::vector<engine::Ref<engine::StateMachine>> controllers;
    engine::Ref<engine::Animator> animator;
    float liveTime = 0;
    float currentTime = 0;
    battle::Subscriptions subscriptions;

    ENGINE_CLASS(DragonShadowEntity, (PoolEntity), (controllers))
};

// Plays the roar when a marker of the flight's animation calls Roar().
class DragonRoar : public engine::Component {
public:
    void Roar();

private:
    engine::Ref<foundation::ClipPreset> roar;
    engine::Ref<DragonShadowEntity> dragonShadow;

    ENGINE_CLASS(DragonRoar, (engine::Component), (roar, dragonShadow, Roar))
};

}  // namespace presentation
