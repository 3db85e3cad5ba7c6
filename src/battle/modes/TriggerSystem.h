#pragma once

#include <memory>
#include <vector>

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "battle/world/TriggerData.h"

namespace battle {

class MobGenerateSystem;
class QuestGame;

// The state of one trigger of one unit.
class GameEntityTimeTrigger : public base::SerializableState {
public:
    GameEntityTimeTrigger() = default;
    GameEntityTimeTrigger(const EntityRef& entityRef, std::shared_ptr<TimeTriggerData> triggerData);

    // Starts the trigger if it waits for this event.
    void HandleEvent(TriggerHandleEvent event);
    void Simulate(GameFrame& frame);

protected:
    void State(base::Archive& ar) override;

private:
    // Counts down the delay. Returns true once it is over.
    bool WaitDelay();
    void Act(GameFrame& frame) const;

    EntityRef entityRef;
    std::shared_ptr<TimeTriggerData> triggerData;
    bool started = false;
    bool complete = false;
    int32_t delayTime = 0;
    int32_t periodTime = 0;
};

// Runs the triggers of all units, and carries out their actions.
class TriggerSystem : public IEcsSystem,
                      public IEcsInitializeSystem,
                      public IEcsSimulateSystem,
                      public IEcsEntityCreateSystem,
                      public IEcsEntityDestroySystem,
                      public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 10); }
    void Inject(Injector& inject) override;

    void Initialize() override;
    void Simulate(GameFrame& frame) override;
    void OnEntityCreate(const EntityRef& entityRef) override;
    void OnEntityDestroy(const EntityRef& entityRef) override;

protected:
    void State(base::Archive& ar) override;

private:
    struct UnitTriggers {
        EntityRef entityRef;
        std::vector<GameEntityTimeTrigger> triggers;
    };

    void HandleTrigger(const TriggerEvent& event);
    void HandleAction(const TriggerActionEvent& event);

    Ptr<QuestGame> game;
    Ptr<MobGenerateSystem> mobGenerateSystem;
    // In the order of the units' creation.
    std::vector<UnitTriggers> triggersMap;
    Subscriptions subscriptions;
};

}  // namespace battle
