/*
 * Runs the life of a battle's units, from claiming a slot to clearing it, and answers lookups and
 * searches about them. CreateEntity() claims a pooled GameEntity, fills it from its configuration
 * and pairs it with the UnitData at the same index. DestroyEntity() takes the unit off its team
 * and queues it, but leaves the slot alone; CleanUp() clears that once enough frames have passed
 * since the last merge. In between, lookups through FindUnit() compare the whole reference, while
 * GetGameEntity() goes by the slot. Once the frame is disposed, creation and clean-up do nothing.
 */
#include "battle/world/GameFrame.h"

#include "battle/ai/AiFactory.h"
#include "battle/ai/actions/MobActionBehaviourReactive.h"
#include "battle/combat/StartBuffSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/Entities.h"
#include "battle/world/Immunity.h"

namespace battle {
namespace {

FPQuaternion GetRotation(const EntityConfig& config) {
    if (config.GetBoolValue(Parameter::is_game_trigger, false))
        return FPQuaternion::LookRotation(FPVector3::Back);
    if (config.GetName() == "GoblinRiderArcher") return FPQuaternion::LookRotation(FPVector3::Forward);
    // Levels store a facing with its two components swapped.
    return FPQuaternion::LookRotation(FPVector2(config.rotation.Y, config.rotation.X).AsFPVector3());
}

// Gives each attitude its own list in a side's row of searches. The results must stay below 4, the
// row's length.
size_t IndexOf(AllegianceType type) {
    switch (type) {
        case AllegianceType::Neutral:
            return 1;
        case AllegianceType::Friendly:
            return 2;
        case AllegianceType::Enemy:
            return 3;
        case AllegianceType::All:
        default:
            return 0;
    }
}

}  // namespace

// entityMemory is declared before Entities, so the pools exist when the reference is bound to
// them. The reverse order would read the pointer before it is set.
GameFrame::GameFrame() : entityMemory(std::make_unique<battle::Entities>()), Entities(*entityMemory) {
    AllegianceData.Initialize();
}

// Defined here because deleting entityMemory needs the complete type, which the header only
// forward-declares.
GameFrame::~GameFrame() = default;

void GameFrame::Dispose() {
    if (disposed) return;
    disposed = true;
    for (UnitData& unit : units) {
        // An empty reference has version 0 and equals no valid one, so FindUnit() returns null for
        // every unit from now on.
        unit.entityRef = {};
        unit.config = nullptr;
    }
}

void GameFrame::Deactivate() {
    EcsSystems.ForEach<IEcsDeactivateSystem>([](auto& system) { system.Deactivate(); });
}

void GameFrame::CompleteGame() {
    for (int32_t i = 0; i < CurrentEntities.Count(); i++) Send(CurrentEntities[i], GameCompleteEvent{});
    EcsSystems.ForEach<IEcsCompleteGameSystem>([](auto& system) { system.CompleteGame(); });
    Send(GameCompleteEvent{});
}

void GameFrame::Clear() {
    EntityToCreate.FastClear();
    EntityToDestroy.FastClear();
    ForgetSearches();
}

void GameFrame::ForgetSearches() {
    for (auto& side : searches) {
        // Frame counts start at 0, so -1 forces the next search to rebuild its list, even within
        // the same step.
        for (SearchedData& search : side) search.frame = -1;
    }
}

Ptr<GameEntity> GameFrame::CreateEntity(const std::shared_ptr<EntityConfig>& config,
                                        const AgentController& agentController, bool spawned,
                                        const FPVector2& offset, const Initializer& initialize) {
    if (disposed) return nullptr;
    // Has to run before FillUnit(), which reads speed, health and flags from the configuration
    // that this call may change.
    if (auto buffs = GetSystem<StartBuffSystem>())
        buffs->OnEntityPreCreate(agentController.controllerID, *config);
    GameEntity* unit = Entities.Entity.Claim();
    if (!unit) return nullptr;

    // Keeps CleanUp() away from the unit until its first merge.
    unit->currentFrame = -1;
    unit->AgentController = agentController;
    FillUnit(*unit, *config, offset);
    unit->SpawnComponent.IsSpawned = spawned;

    const EntityRef ref = unit->entity.entityRef;
    UnitData& data = units[static_cast<size_t>(ref.index)];
    // Set before the behaviour is created: Subscribe() and GetConfig() find the unit through this
    // reference, and would silently do nothing or return null without it.
    data.entityRef = ref;
    data.config = config;
    // Empties the unit's bus first, because behaviours subscribe to it when they are created.
    data.data.Initialize(nullptr);
    data.data.ActionMachine.Initialize(
        MakeAction<MobActionBehaviourReactive>(ref, AiFactory::CreateAi(*this, ref, *config), 0));

    // Comes before the announcement, so that systems already see, for example, a resurrected
    // hero's health and place.
    if (initialize) initialize(ref);
    OnEntityCreate(ref, *config, agentController.controllerID);
    // The unit isn't in CurrentEntities yet, so searches and broadcasts don't reach it for now.
    EntityToCreate.Add(ref);
    return unit;
}

void GameFrame::FillUnit(GameEntity& unit, EntityConfig& config, const FPVector2& offset) {
    // squadPosition keeps the first place, so that offsets don't add up when a configuration is
    // used again. With a first position of (3, 5), an offset of (0, 10) gives (3, 15), and a later
    // offset of (0, 20) gives (3, 25), not (3, 35).
    if (config.squadPosition.SqrMagnitude() == 0) config.squadPosition = config.position;
    config.position = config.squadPosition + offset;

    const FP speed = config.GetMoveSpeed(0);
    unit.TransformComponent = TransformComponent(config.position.AsFPVector3(), GetRotation(config),
                                                 config.GetHeightFP(), config.GetRadiusFP());
    unit.SpeedComponent = SpeedComponent(speed);
    unit.MoveComponent = MoveComponent(speed, config.GetFixedFloatValue(Parameter::turn_angle, 360));
    // Replaces both flags, which CleanUpEntity() leaves in the slot: the unit marches, and
    // HeroMovingToSquadPlace goes back to false.
    unit.SquadComponent = {.SquadMoving = true};

    ParametersComponent& parameters = unit.ParametersComponent;
    parameters.IsAir = config.GetBoolValue(Parameter::is_air, false);
    parameters.HasDamageEvents = config.GetBoolValue(Parameter::has_damage_events, true);
    parameters.IsAttackable = config.GetBoolValue(Parameter::attackable, true);
    parameters.IsTargetable = config.GetBoolValue(Parameter::targetable, true);
    parameters.IsActiveInGame = true;

    const bool clanBoss = config.GetBoolValue(Parameter::is_clan_boss, false);
    unit.HealthComponent = HealthComponent(clanBoss ? FP::MaxValue : config.GetHealthAmountFP());
    // Names that aren't recognized are skipped. The entries are added to the existing list, so
    // this relies on CleanUpEntity() having emptied it for a reused slot.
    for (std::string_view name : config.GetStringArray(Parameter::immunity)) {
        if (auto type = ParseImmunity(name)) unit.DamageEffectComponent.immunity.Add(*type);
    }
}

void GameFrame::OnEntityCreate(const EntityRef& entityRef, const EntityConfig& config, AgentType side) {
    const bool player = side == AgentType::Player;
    const bool enemy = side == AgentType::Enemy;
    // The first matching branch wins, so a unit gets at most one role. A gold carrier that is
    // neither pet nor hero gets none if its side already has one, but the systems below are told
    // about it all the same.
    if (HeroUtils::IsPet(config) && (player || enemy)) {
        (player ? Pets : EnemyPets).Add(entityRef);
    } else if (player && HeroUtils::IsHero(config)) {
        Heroes.Add(entityRef);
    } else if (!GoldHero.IsValid() && HeroUtils::IsGoldStaff(config) &&
               (player || side == AgentType::GoldHero)) {
        GoldHero = entityRef;
    } else if (enemy && HeroUtils::IsHero(config)) {
        Enemies.Add(entityRef);
    } else if (!EnemyGoldHero.IsValid() && HeroUtils::IsGoldStaff(config) && enemy) {
        EnemyGoldHero = entityRef;
    }
    EcsSystems.ForEach<IEcsEntityCreateSystem>([&](auto& system) { system.OnEntityCreate(entityRef); });
}

bool GameFrame::ResurrectHero(const std::shared_ptr<EntityConfig>& config, FP healthAmountPercent,
                              bool shield) {
    auto revive = [&](const EntityRef& ref) {
        const auto hero = GetGameEntity(ref);
        hero->ParametersComponent.resurrected = true;
        hero->ParametersComponent.shield = shield;
        hero->HealthComponent.SetHealth(healthAmountPercent);
        // CreateEntity() has put the hero at its original place in the squad. This moves it
        // forward by the distance that the squad has covered since the start.
        hero->TransformComponent.Initialize(config->squadPosition.AsFPVector3() + SquadPosition());
    };
    return static_cast<bool>(CreateEntity(config, AllegianceData.PlayerController, {}, revive));
}

void GameFrame::DestroyEntity(const EntityRef& entityRef) {
    UnitData* unit = FindUnit(entityRef);
    if (!unit) return;
    // Remove() succeeds only while the hero is still listed, so a repeated call doesn't record its
    // configuration twice.
    if (Heroes.Remove(entityRef)) diedHeroes.Add(unit->config);
    Enemies.Remove(entityRef);
    Pets.Remove(entityRef);
    EnemyPets.Remove(entityRef);
    if (!EntityToDestroy.Contains(entityRef)) EntityToDestroy.Add(entityRef);
    // The unit's slot, configuration and bus remain until CleanUpEntity(), so systems can still
    // look it up here.
    EcsSystems.ForEach<IEcsEntityDestroySystem>([&](auto& system) { system.OnEntityDestroy(entityRef); });
    unit->data.ActionMachine.Flush(*this);
}

void GameFrame::CleanUp(int32_t frame) {
    if (disposed) return;
    for (auto unit = Entities.Entity.Iterator(); unit.NextActive();) {
        const int32_t lastMerge = unit.Current->currentFrame;
        // A unit last merged in frame 100 is cleared from frame 196 on. Each new merge restarts
        // the wait.
        if (lastMerge != -1 && frame >= lastMerge + cleanUpTime) CleanUpEntity(*unit.Current);
    }
}

void GameFrame::CleanUpEntity(GameEntity& unit) {
    const EntityRef ref = unit.entity.entityRef;
    // Systems are told first, while the unit's configuration and behaviour can still be found.
    EcsSystems.ForEach<IEcsEntityCleanUpSystem>([&](auto& system) { system.OnEntityCleanUp(ref); });
    if (UnitData* data = FindUnit(ref)) {
        data->entityRef = {};
        data->config = nullptr;
        data->data.Initialize(nullptr);
    }
    // Clears the slot, except for the reference and the squad's flags.
    const SquadComponent squad = unit.SquadComponent;
    unit = {};
    unit.entity.entityRef = ref;
    unit.SquadComponent = squad;
    // The default of 0 would pass for a merge in frame 0, so the slot is marked as unmerged
    // explicitly.
    unit.currentFrame = -1;
}

const GameFrame::UnitData* GameFrame::FindUnit(const EntityRef& entityRef) const {
    // The range has to be checked before the array is indexed. IsValid() also rejects version 0,
    // which would otherwise match the empty reference of an unused slot.
    if (!entityRef.IsValid() || entityRef.index >= EntityMaxCount) return nullptr;
    const UnitData& unit = units[static_cast<size_t>(entityRef.index)];
    // Compares version and kind too: if slot 7 now holds version 4, a reference with version 3
    // gets null.
    return unit.entityRef == entityRef ? &unit : nullptr;
}

GameFrame::UnitData* GameFrame::FindUnit(const EntityRef& entityRef) {
    return const_cast<UnitData*>(std::as_const(*this).FindUnit(entityRef));
}

const GameEntity* GameFrame::GetSlots() const { return Entities.Entity.slots.data(); }

Ptr<GameEntity> GameFrame::GetGameEntity(const EntityRef& entityRef) {
    // A non-null result doesn't show that the referenced unit still exists. GetConfig() or
    // GetManagedData() can tell.
    return disposed ? nullptr : &Entities.Entity(entityRef.index);
}

Ptr<Entity> GameFrame::GetEntity(const EntityRef& entityRef) {
    return disposed ? nullptr : Entities.Find(entityRef);
}

std::shared_ptr<EntityConfig> GameFrame::ShareConfig(const EntityRef& entityRef) const {
    const UnitData* unit = FindUnit(entityRef);
    return unit ? unit->config : nullptr;
}

Ptr<EntityConfig> GameFrame::GetConfig(const EntityRef& entityRef) const {
    const UnitData* unit = FindUnit(entityRef);
    return unit ? unit->config.get() : nullptr;
}

Ptr<EntityManagedData> GameFrame::GetManagedData(const EntityRef& entityRef) {
    UnitData* unit = FindUnit(entityRef);
    return unit ? &unit->data : nullptr;
}

Ptr<CharacterActionMachine> GameFrame::GetActionMachine(const EntityRef& entityRef) {
    UnitData* unit = FindUnit(entityRef);
    return unit ? &unit->data.ActionMachine : nullptr;
}

bool GameFrame::IsValidGoldHero(uint8_t controllerID) const {
    return (controllerID == 0 ? GoldHero : EnemyGoldHero).IsValid();
}

Ptr<GameEntity> GameFrame::GetGoldHero(uint8_t controllerID) {
    return IsValidGoldHero(controllerID) ? GetGameEntity(controllerID == 0 ? GoldHero : EnemyGoldHero)
                                         : nullptr;
}

const FPVector3& GameFrame::SquadPosition() {
    // Recomputed on each call while the gold carrier can be found, which overrides
    // SetSquadPosition(). A carrier configured at 10 along the march and now at 45 gives 35. After
    // its clean-up, the last value stays.
    if (const auto config = GetConfig(GoldHero))
        squadPosition = GetGameEntity(GoldHero)->TransformComponent.position - config->position.AsFPVector3();
    return squadPosition;
}

const FPVector3& GameFrame::EnemySquadPosition() {
    if (const auto config = GetConfig(EnemyGoldHero)) {
        enemySquadPosition =
            GetGameEntity(EnemyGoldHero)->TransformComponent.position - config->position.AsFPVector3();
    }
    return enemySquadPosition;
}

Ptr<HomingProjectile> GameFrame::CreateHomingProjectile(const FPVector3& position, FP speed,
                                                        const DamageBlock& damageBlock) {
    if (disposed) return nullptr;
    const TransformComponent& target = GetGameEntity(damageBlock.targetRef)->TransformComponent;
    battle::HomingProjectile* projectile = Entities.HomingProjectile.Claim();
    if (!projectile) return nullptr;
    projectile->Speed = speed;
    projectile->position = position;
    projectile->complete = false;
    projectile->targetHeight = target.Height / 2;
    // Converts a speed per second into one per step: at 32 steps a second, 16 becomes 0.5.
    projectile->speedPerFrame = speed / QuestGame::FrameRateFP;
    // Squared twice by mistake. A correct value would change all battles and need a new client version.
    projectile->fastRadius = target.Radius * target.Radius * target.Radius * target.Radius;

    const FP way = FPVector3::Distance(position, target.position) / speed * speed;
    // Uses position.Z, although the height is position.Y. Kept for the same reason as fastRadius.
    projectile->linearHeightSpeed =
        way > 0 ? FPMath::Abs((projectile->targetHeight - position.Z) / way) / QuestGame::FrameRateFP
                : FP::_0;
    projectile->lastDirection = FPVector3();
    projectile->targetPosition = target.position;
    projectile->damageBlock = damageBlock;
    return projectile;
}

Ptr<PositionalProjectile> GameFrame::CreatePositionalProjectile(const FPVector3& position,
                                                                const FPVector3& targetPosition, FP speed,
                                                                const DamageBlock& damageBlock,
                                                                FP damageRadius) {
    if (disposed) return nullptr;
    battle::PositionalProjectile* projectile = Entities.PositionalProjectile.Claim();
    if (!projectile) return nullptr;
    projectile->position = position;
    projectile->complete = false;
    projectile->damageBlock = damageBlock;
    projectile->damageRadius = damageRadius;
    // Taken from the caller and not from a unit's transform, so creation needs no target unit.
    projectile->targetPosition = targetPosition;
    projectile->speedPerFrame = speed / FrameRate;
    projectile->lastDirection = FPVector3();
    return projectile;
}

bool GameFrame::Matches(const EntityRef& candidate, AgentType searcher, AllegianceType allegianceType) {
    const auto unit = GetGameEntity(candidate);
    // Units that died lose IsAttackable and so drop out here, even while they are still in
    // CurrentEntities.
    return unit->IsAttackable() && (allegianceType == AllegianceType::All ||
                                    unit->AgentController.GetAllegiance(searcher) == allegianceType);
}

FastList<EntityRef>& GameFrame::SearchEntities(AgentType id, AllegianceType allegianceType) {
    SearchedData& search = searches[static_cast<size_t>(id)][IndexOf(allegianceType)];
    // The list is filled by the first search of a step and then returned as it is, so a unit that
    // dies later in the step stays in it. The returned reference is to shared storage, which a
    // search in a later step refills.
    if (search.frame != FrameCount) {
        search.frame = FrameCount;
        search.output.FastClear();
        for (int32_t i = 0; i < CurrentEntities.Count(); i++) {
            if (Matches(CurrentEntities[i], id, allegianceType)) search.output.Add(CurrentEntities[i]);
        }
    }
    return search.output;
}

FastList<EntityRef>& GameFrame::SearchEntities(const EntityRef& entityRef, AllegianceType allegianceType) {
    return SearchEntities(GetGameEntity(entityRef)->AgentController.controllerID, allegianceType);
}

void GameFrame::SearchEntities(const EntityRef& entityRef, AllegianceType allegianceType,
                               FastList<EntityRef>& result) {
    const AgentType id = GetGameEntity(entityRef)->AgentController.controllerID;
    for (int32_t i = 0; i < CurrentEntities.Count(); i++) {
        // Tests the units anew on each call, so it leaves out those that died after the shared
        // list was filled.
        if (Matches(CurrentEntities[i], id, allegianceType)) result.Add(CurrentEntities[i]);
    }
}

bool GameFrame::HasActiveEnemy(const EntityRef& entityRef) {
    const AgentType id = GetGameEntity(entityRef)->AgentController.controllerID;
    for (int32_t i = 0; i < CurrentEntities.Count(); i++) {
        // Stops at the first match and leaves the shared lists untouched.
        if (Matches(CurrentEntities[i], id, AllegianceType::Enemy)) return true;
    }
    return false;
}

}  // namespace battle
