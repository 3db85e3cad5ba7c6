#pragma once

#include "base/collections/OrderedMap.h"
#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/world/GameFrame.h"

namespace battle {

class QuestGame;

// Keeps the enemies of a level waiting until the squad comes near, and removes those that it has left behind.
class MobGenerateSystem : public IEcsSystem,
                          public IEcsSpawnSystem,
                          public IEcsGameStartSystem,
                          public IEcsSimulateSystem,
                          public IEcsEntityDestroySystem,
                          public IEcsEntityCleanUpSystem,
                          public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 4); }
    void Inject(Injector& inject) override;

    void AddEnemiesToQueue(const Configs& configs) { inActiveEntities.AddRange(configs); }
    void SpawnEntity(std::shared_ptr<EntityConfig> config) override {
        inActiveEntities.Add(std::move(config));
    }
    // Registers a unit that was created elsewhere, so that it is removed when the squad has left it behind.
    void AddActiveEnemy(const EntityRef& entityRef);
    // Spawns all members of one of the level's groups.
    void SpawnGroup(std::string_view name);
    // Spawns the next group of a unit's trigger.
    void SpawnEntitiesGroup(const EntityRef& entityRef, std::string_view triggerId);

    void GameStart(GameFrame& frame) override { AddEnemiesToQueue(frame.enemies); }
    void Simulate(GameFrame& frame) override;
    void OnEntityDestroy(const EntityRef& entityRef) override { activeEntities.Remove(entityRef); }
    void OnEntityCleanUp(const EntityRef& entityRef) override { groupIndexSpawn.Remove(entityRef); }

protected:
    void State(base::Archive& ar) override;

private:
    void CreateNearEnemies(GameFrame& frame);
    void RemovePassedEnemies(GameFrame& frame);

    Ptr<QuestGame> game;
    FastList<EntityRef> activeEntities{256};
    Configs inActiveEntities{64};
    // For each unit the index of the group that its trigger spawns next.
    base::OrderedMap<EntityRef, int32_t> groupIndexSpawn;
};

}  // namespace battle
