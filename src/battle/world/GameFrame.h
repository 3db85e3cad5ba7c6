#pragma once

#include <array>
#include <functional>
#include <memory>
#include <memory_resource>

#include "battle/ai/AiFactory.h"
#include "battle/ai/EntityManagedData.h"
#include "battle/characters/Configs.h"
#include "battle/characters/EntityConfig.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/stepping/GameMediator.h"
#include "battle/stepping/StatisticsData.h"
#include "battle/world/GameEntity.h"
#include "battle/world/Ptr.h"

namespace battle {

struct Entities;
struct HomingProjectile;
struct PositionalProjectile;

// The whole state of one battle at one step.
class GameFrame : public ISerializable {
    // Declared first, so that it is destroyed last: other members hold actions that are allocated in it.
    std::pmr::unsynchronized_pool_resource actionMemory;
    std::unique_ptr<battle::Entities> entityMemory;

public:
    // Steps between a unit's last merge and the reuse of its slot: 3 seconds.
    static constexpr int32_t cleanUpTime = 96;

    GameFrame();
    GameFrame(const GameFrame&) = delete;
    GameFrame& operator=(const GameFrame&) = delete;
    ~GameFrame() override;

    uint8_t CurrentPlayer = 0;
    bool IsPvp = false;
    int32_t FrameCount = 0;
    // How far along the march a survival run's next chunk will be placed.
    FP Shift;
    battle::AllegianceData AllegianceData;
    bool HasSanta = false;
    // The first gold carrier of each side. Stays set after its death.
    EntityRef GoldHero;
    EntityRef EnemyGoldHero;
    StatisticsData statistics;
    // Only declared here: Entities.h, which defines it, includes the headers of all effects.
    battle::Entities& Entities;

    FastList<EntityRef> Heroes{8};
    FastList<EntityRef> Enemies{8};
    FastList<EntityRef> Pets;
    FastList<EntityRef> EnemyPets;
    // Every living unit. Units created in a step are added at its end.
    FastList<EntityRef> CurrentEntities{EntityMaxCount};
    FastList<EntityRef> EntityToCreate{32};
    FastList<EntityRef> EntityToDestroy{32};

    Configs enemies;
    Configs diedHeroes;
    Configs heroes;

    AiFactory::Tables AiTables = AiFactory::tables;
    battle::EcsSystems EcsSystems;
    GameMediator Mediator;
    bool Multithreading = false;

    // Disables all lookups and creations. The memory is freed with this object.
    void Dispose();
    bool Disposed() const { return disposed; }
    void Deactivate();
    // Announces the end of the battle to every unit, then every system, then on the battle bus.
    void CompleteGame();
    // Clears the lists of created and destroyed units, and the searches that were cached during the step.
    void Clear();

    using Initializer = std::function<void(const EntityRef&)>;
    // Creates a unit at its place in the squad plus an offset. Null when all slots are taken.
    // The configuration is changed: it gets its side's talents and remembers its first place.
    Ptr<GameEntity> CreateEntity(const std::shared_ptr<EntityConfig>& config,
                                 const AgentController& agentController, bool spawned,
                                 const FPVector2& offset, const Initializer& initialize = nullptr);
    Ptr<GameEntity> CreateEntity(const std::shared_ptr<EntityConfig>& config,
                                 const AgentController& agentController, const FPVector2& offset,
                                 const Initializer& initialize = nullptr) {
        return CreateEntity(config, agentController, false, offset, initialize);
    }
    // Brings a hero back as a new unit. False when there is no room for it.
    bool ResurrectHero(const std::shared_ptr<EntityConfig>& config, FP healthAmountPercent, bool shield);
    // Does nothing for a unit that is gone.
    void DestroyEntity(const EntityRef& entityRef);
    // Frees the slots of units that are long gone.
    void CleanUp(int32_t frame);

    // The array of all units' slots.
    const GameEntity* GetSlots() const;
    // These look at the slot, not at the version: an old reference finds the slot's current unit.
    Ptr<GameEntity> GetGameEntity(const EntityRef& entityRef);
    Ptr<Entity> GetEntity(const EntityRef& entityRef);
    // These four return null once the unit is gone, even if another one uses its slot.
    Ptr<EntityConfig> GetConfig(const EntityRef& entityRef) const;
    // For callers that may keep the configuration longer than the battle.
    std::shared_ptr<EntityConfig> ShareConfig(const EntityRef& entityRef) const;
    Ptr<EntityManagedData> GetManagedData(const EntityRef& entityRef);
    Ptr<CharacterActionMachine> GetActionMachine(const EntityRef& entityRef);

    bool IsValidGoldHero(uint8_t controllerID) const;
    Ptr<GameEntity> GetGoldHero(uint8_t controllerID);
    FastList<EntityRef>& GetTeamByController(int32_t id) { return id == 0 ? Heroes : Enemies; }
    FastList<EntityRef>& GetPetsController(int32_t id) { return id == 0 ? Pets : EnemyPets; }
    bool IsHeroesDied() const { return Heroes.Count() == 0; }
    bool IsFirstLocation() const { return CurrentPlayer == 0; }

    // How far the squad has moved since the start, measured at its gold carrier if there is one.
    const FPVector3& SquadPosition();
    void SetSquadPosition(const FPVector3& position) { squadPosition = position; }
    const FPVector3& EnemySquadPosition();

    Ptr<battle::HomingProjectile> CreateHomingProjectile(const FPVector3& position, FP speed,
                                                         const DamageBlock& damageBlock);
    Ptr<battle::PositionalProjectile> CreatePositionalProjectile(const FPVector3& position,
                                                                 const FPVector3& targetPosition, FP speed,
                                                                 const DamageBlock& damageBlock,
                                                                 FP damageRadius);
    // Takes a record from an effect's pool. The caller has to set all fields: they still have old values.
    template <class Effect>
    Ptr<Effect> CreateEffect() {
        return disposed ? nullptr : PoolOf<Effect>().Claim();
    }
    // The pool of a record type. A template parameter delays the access to the incomplete type Entities.
    template <class Record, class All = battle::Entities>
    auto& PoolOf() {
        return static_cast<All&>(Entities).template PoolOf<Record>();
    }

    // The attackable units with this attitude toward a side. The list is created once in a step and then
    // shared: if a caller removes a unit, later callers don't get it either.
    FastList<EntityRef>& SearchEntities(AgentType id, AllegianceType allegianceType);
    FastList<EntityRef>& SearchEntities(const EntityRef& entityRef, AllegianceType allegianceType);
    // Appends the units to "result", without using the shared list.
    void SearchEntities(const EntityRef& entityRef, AllegianceType allegianceType,
                        FastList<EntityRef>& result);
    bool HasActiveEnemy(const EntityRef& entityRef);

    // Makes an action for a unit, in pooled memory, because actions come and go during play.
    template <class Action, class... Arguments>
    std::shared_ptr<Action> MakeAction(Arguments&&... arguments) {
        return std::allocate_shared<Action>(std::pmr::polymorphic_allocator<Action>(&actionMemory),
                                            std::forward<Arguments>(arguments)...);
    }

    template <class Event>
    void Send(const Event& event) {
        Mediator.Send(event);
    }
    // Sends events to a unit's own bus, one after the other. Does nothing when the unit is gone.
    template <class... Event>
    requires(sizeof...(Event) > 0) void Send(const EntityRef& entityRef, const Event&... events) {
        if (Ptr<EntityManagedData> data = GetManagedData(entityRef)) (data->Mediator.Send(events), ...);
    }
    template <auto Handler>
    void Subscribe(const EntityRef& entityRef, typename HandlerTraits<Handler>::Owner* owner) {
        if (Ptr<EntityManagedData> data = GetManagedData(entityRef)) data->Mediator.Subscribe<Handler>(owner);
    }
    template <auto Handler>
    void UnSubscribe(const EntityRef& entityRef, typename HandlerTraits<Handler>::Owner* owner) {
        if (Ptr<EntityManagedData> data = GetManagedData(entityRef))
            data->Mediator.UnSubscribe<Handler>(owner);
    }
    // Sends an event on the battle bus, then to every current unit.
    template <class Event>
    void Broadcast(const Event& event) {
        Mediator.Send(event);
        for (int32_t i = 0; i < CurrentEntities.Count(); i++) Send(CurrentEntities[i], event);
    }

    template <class T>
    Ptr<T> GetSystem() const {
        return EcsSystems.GetSystem<T>();
    }

    void Write(IWriter& writer) const override;
    void Read(IReader& reader) override;
    // Writes what the next steps depend on: the stored form without caches and copies.
    void WriteState(IWriter& writer) const;

private:
    // The configuration and behaviour of the unit in a slot. GameEntity has to be trivially copyable.
    struct UnitData {
        EntityRef entityRef;
        std::shared_ptr<EntityConfig> config;
        EntityManagedData data;
    };

    struct SearchedData {
        int32_t frame = -1;
        FastList<EntityRef> output{EntityMaxCount};
    };

    const UnitData* FindUnit(const EntityRef& entityRef) const;
    UnitData* FindUnit(const EntityRef& entityRef);
    void FillUnit(GameEntity& unit, EntityConfig& config, const FPVector2& offset);
    void OnEntityCreate(const EntityRef& entityRef, const EntityConfig& config, AgentType side);
    void CleanUpEntity(GameEntity& unit);
    bool Matches(const EntityRef& candidate, AgentType searcher, AllegianceType allegianceType);

    void ForgetSearches();
    void WriteUnits(IWriter& writer) const;
    void ReadUnits(IReader& reader);
    void CheckUnits();

    FPVector3 squadPosition;
    FPVector3 enemySquadPosition;
    std::array<UnitData, EntityMaxCount> units;
    // The shared lists of SearchEntities(), by side and attitude.
    std::array<std::array<SearchedData, 4>, AgentController::count> searches;
    bool disposed = false;
};

}  // namespace battle
