/*
 * Flies a dragon's shadow for a set number of seconds and lets its animation trigger a roar.
 * PlayAnimation() restarts the clock, OnUpdate() advances it, and Complete() tells the holder when
 * the flight is over. Fetching and releasing don't touch the clock, so each fetch needs its own
 * PlayAnimation() call.
 */
#include "presentation/effects/DragonShadowEntity.h"

#include "battle/stepping/QuestGame.h"
#include "engine/Engine.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"
#include "presentation/PresentationEvents.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(DragonShadowEntity);
ENGINE_TYPE(DragonRoar);

void DragonShadowEntity::OnCreated() { animator = GetSceneObject().FindComponentBelow<engine::Animator>(); }

void DragonShadowEntity::PlayAnimation(const glm::vec3& position, float seconds) {
    liveTime = seconds;
    currentTime = 0;
    GetTransform().SetPosition(position + glm::vec3(0, 0, 3));
    if (animator && !controllers.empty())
        animator->SetMachine(controllers[engine::RandomInt(0, static_cast<int>(controllers.size()))].Get());
}

void DragonShadowEntity::OnUpdate() { currentTime += engine::Engine::Get().time.frame; }

void DragonShadowEntity::OnPoolFetch() {
    if (const auto game = poolSystem->GetGame())
        subscriptions.AddView<&DragonShadowEntity::OnGamePauseEvent>(game->Mediator(), this);
    PoolEntity::OnPoolFetch();
}

void DragonShadowEntity::OnPoolRelease() {
    subscriptions.Clear();
    PoolEntity::OnPoolRelease();
}

void DragonShadowEntity::OnGamePauseEvent(const battle::GamePauseEvent& event) {
    // The end of a pause doesn't enable the animator while the global switch is off.
    if (animator) animator->SetEnabled(!event.paused && foundation::CommonConstants::isAnimatorEnabled);
}

void DragonRoar::Roar() {
    // This component isn't a pool entity, so it reaches the game through the shadow's pool system.
    const PoolSystem* const pools = dragonShadow ? dragonShadow->GetPools() : nullptr;
    if (roar && pools && pools->GetGame())
        pools->GetGame()->Send(PlayGlobalSoundEvent{roar, foundation::Priority::HIGH_PRIORITY});
}

}  // namespace presentation
