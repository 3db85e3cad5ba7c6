/*
 * Declares an environment part that reacts to the battle's pause. Init subscribes it to the game,
 * and both Deactivate and destruction end the subscription, so no event reaches a destroyed
 * object.
 */
#pragma once

#include "battle/characters/IdGenerator.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/particles/ParticleSystem.h"
#include "presentation/landscape/IStaticEnvironment.h"

namespace presentation {

// Smoke, fire and similar effects, which are paused together with the battle.
class FxStaticEnvironment : public engine::Component, public IStaticEnvironment {
public:
    void Init(battle::QuestGame& game) override;
    void Deactivate() override { subscriptions.Clear(); }
    std::string GetGuid() const override { return guid; }

    // The id must exist before the part is registered, since CommonEnvironmentSystem uses it as
    // the key and skips a key it already has.
    void OnCreated() override { guid = battle::IdGenerator::CreateId(); }
    void OnDestroyed() override { subscriptions.Clear(); }

private:
    void OnGamePauseEvent(const battle::GamePauseEvent& event);

    engine::Ref<engine::ParticleSystem> mainParticleSystem;
    std::string guid;
    battle::Subscriptions subscriptions;

    ENGINE_CLASS(FxStaticEnvironment, (engine::Component, IStaticEnvironment), (mainParticleSystem))
};

}  // namespace presentation
