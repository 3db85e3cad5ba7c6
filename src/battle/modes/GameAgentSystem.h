#pragma once

#include "battle/stepping/EcsSystems.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"

namespace battle {

class DamageEffectsSystem;
class QuestGame;

// Creates and resurrects the player's heroes, counts deaths, and starts the final animations.
class GameAgentSystem : public IEcsSystem,
                        public IEcsInitializeSystem,
                        public IEcsPlayGameSystem,
                        public IEcsCompleteGameSystem,
                        public IEcsEntityCreateSystem,
                        public IEcsEntityDestroySystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    // Whether the hero at this index exists and isn't casting already.
    bool CanCast(int32_t index) const;

    void Initialize() override;
    // Creates the heroes that stand on valid positions.
    void PlayGame(GameFrame& frame) override;
    void CompleteGame() override;
    void OnEntityCreate(const EntityRef& entityRef) override;
    void OnEntityDestroy(const EntityRef& entityRef) override;

private:
    void GoldRunnerDeath(const GoldRunnerDeathEvent&);

    Ptr<QuestGame> game;
    Ptr<DamageEffectsSystem> damageEffectsSystem;
    Ptr<IEcsCompletionStatusSystem> completionStatusSystem;
    Subscriptions subscriptions;
};

}  // namespace battle
