/*
 * Gives units of the battle their bodies, and takes them back into the pools. A body is either one
 * that was created for a hero beforehand or one fetched from the pool, and its entry in visuals is
 * found by the unit's index. Projectile events fetch shots and trails, which start and end at the
 * sockets of these bodies. Initialize() needs the injected game, and Deactivate() returns whatever
 * is still listed and ends the subscriptions.
 */
#include "presentation/bodies/VisualFactorySystem.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/scene/Transform.h"
#include "presentation/Vectors.h"
#include "presentation/bodies/EntitySceneObject.h"
#include "presentation/bodies/SocketsContainer.h"
#include "presentation/effects/ProjectileEntity.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

using battle::EntityRef;
using namespace battle::HeroUtils;

namespace {

template <class T>
void AddOnce(std::vector<engine::Ref<T>>& list, T* object) {
    // Pooled objects can be fetched again while still listed. A second entry would make
    // Deactivate() release the same object twice.
    if (std::ranges::find(list, object, &engine::Ref<T>::Get) == list.end()) list.emplace_back(object);
}

}  // namespace

void VisualFactorySystem::Inject(battle::Injector& inject) { inject(game, poolSystem); }

void VisualFactorySystem::Initialize() {
    subscriptions.Clear();
    subscriptions.AddView<&VisualFactorySystem::OnProjectile>(game->Mediator(), this);
    subscriptions.AddView<&VisualFactorySystem::OnPrepareGameView>(game->Mediator(), this);
}

battle::Ptr<GameEntityVisual> VisualFactorySystem::GetVisual(const EntityRef& entityRef) {
    if (!entityRef.IsValid() || entityRef.index >= std::ssize(visuals)) return nullptr;
    const Body& body = visuals[static_cast<size_t>(entityRef.index)];
    // The entry may belong to another unit with the same index, so the whole reference must match;
    // otherwise the result is null.
    return body.entityRef == entityRef ? body.visual.get() : nullptr;
}

int32_t VisualFactorySystem::GetSkinIndex(int32_t level) {
    // The levels at which a hero's skin changes.
    constexpr int32_t steps[] = {1, 2, 4, 9};
    // Counts the steps up to the level: level 3 gives 2, level 4 gives 3, and from level 9 on it
    // stays 4. A level below 1 gives 0.
    return static_cast<int32_t>(std::ranges::upper_bound(steps, level) - std::begin(steps));
}

std::string VisualFactorySystem::GetCharacterBaseSkinName(std::string_view name, int32_t index) {
    return index < 0 || index > 4 ? "Default_0" : fmt::format("{}_{}", name, index);
}

std::string VisualFactorySystem::GetSkinName(const battle::EntityConfig& config) {
    if (config.GetBoolValue(battle::Parameter::is_game_trigger, false)) return {};
    if (config.HasChosenSkin()) return config.SkinName();
    // A chosen skin has gone first. Only heroes with level skins and no skins_count change with
    // their level; other units take index 0.
    const bool hasLooks =
        IsHero(config) && HasLevelSkin(config) && !config.HasIntValue(battle::Parameter::skins_count);
    return GetCharacterBaseSkinName(config.GetMobSkin(), hasLooks ? GetSkinIndex(config.level) : 0);
}

void VisualFactorySystem::AddCreatedHeroBody(EntitySceneObject& body) {
    preCreatedHeroes.emplace_back(&body);
}

void VisualFactorySystem::OnPrepareGameView(const PrepareGameView& event) {
    if (!event.guid.empty() && event.entitySceneObject)
        AddOnce(preCreatedHeroes, event.entitySceneObject.Get());
}

void VisualFactorySystem::OnEntityCreate(const EntityRef& entityRef) {
    battle::GameFrame& frame = *game->CurrentFrame;
    const auto config = frame.ShareConfig(entityRef);
    // Dead units get no body, also when RestoreVisual() calls this.
    if (!config || frame.GetGameEntity(entityRef)->HealthComponent.IsDead()) return;
    EntitySceneObject* body = TakeCreatedBody(*config);
    if (!body) body = CreateSceneObject(*poolSystem, config);
    if (!body) return;
    Body& entry = visuals[static_cast<size_t>(entityRef.index)];
    // The entry is filled before the registration, so that GetVisual() already finds the body
    // while its views register and handle events.
    entry = {entityRef, std::make_unique<GameEntityVisual>(body->GetSceneObject())};
    entry.visual->Registration(*game, entityRef, *config);
}

EntitySceneObject* VisualFactorySystem::TakeCreatedBody(const battle::EntityConfig& config) {
    // If a hero has several bodies, take the latest.
    for (size_t i = preCreatedHeroes.size(); i-- > 0;) {
        EntitySceneObject* const body = preCreatedHeroes[i].Get();
        if (!body || body->GetGuid() != config.GetGuid()) continue;
        // From here on the body belongs to its unit's entry. Left in the list, it would be
        // released a second time by Deactivate().
        preCreatedHeroes.erase(preCreatedHeroes.begin() + static_cast<ptrdiff_t>(i));
        return body;
    }
    return nullptr;
}

EntitySceneObject* VisualFactorySystem::CreateSceneObject(
    PoolSystem& pools, const std::shared_ptr<battle::EntityConfig>& config) {
    PoolEntity* const fetched = pools.Fetch(GetSkinName(*config));
    if (!fetched) return nullptr;
    auto* const body = fetched->GetSceneObject().FindComponent<EntitySceneObject>();
    if (!body) {
        // Goes back at once, because nothing else would keep track of it.
        pools.Release(fetched);
        return nullptr;
    }
    body->SetEntityConfig(config);
    return body;
}

void VisualFactorySystem::ReleaseEntity(const EntityRef& entityRef) {
    const auto visual = GetVisual(entityRef);
    if (!visual) return;
    // The views let go of the unit before the pool takes the body. The entry is cleared last,
    // because that destroys the visual used here.
    visual->Deactivate();
    if (engine::SceneObject* const body = visual->GetVisualBody())
        poolSystem->Release(body->FindComponent<PoolEntity>());
    visuals[static_cast<size_t>(entityRef.index)] = {};
}

void VisualFactorySystem::CompleteGame() {
    battle::GameFrame& frame = *game->CurrentFrame;
    for (const EntityRef& unit : frame.CurrentEntities) {
        const auto config = frame.GetConfig(unit);
        // Release all bodies except for those of the squad.
        if (config && !IsHero(*config) && !IsGoldStaff(*config) && !IsPet(*config)) ReleaseEntity(unit);
    }
}

void VisualFactorySystem::RestoreVisual() {
    // Units that still have their body are skipped, so repeated calls don't create a second one.
    for (const EntityRef& unit : game->CurrentFrame->CurrentEntities)
        if (unit.IsValid() && !GetVisual(unit)) OnEntityCreate(unit);
}

void VisualFactorySystem::Deactivate() {
    // std::exchange empties the list first, so nothing stays listed after its release.
    for (const auto& body : std::exchange(preCreatedHeroes, {}))
        if (body) poolSystem->Release(body->GetPoolEntity());
    // Passes a copy, because ReleaseEntity() resets the entry that holds the reference.
    for (size_t i = 0; i < visuals.size(); i++) ReleaseEntity(EntityRef(visuals[i].entityRef));
    for (const auto& projectile : std::exchange(projectilesPoolEntities, {}))
        poolSystem->Release(projectile.Get());
    for (const auto& trail : std::exchange(trailsPoolEntities, {})) poolSystem->Release(trail.Get());
    subscriptions.Clear();
}

SocketsContainer* VisualFactorySystem::FindSockets(const EntityRef& unit) {
    const auto visual = GetVisual(unit);
    engine::SceneObject* const body = visual ? visual->GetVisualBody() : nullptr;
    return body ? body->FindComponent<SocketsContainer>() : nullptr;
}

void VisualFactorySystem::OnProjectile(const battle::VisualProjectileData& event) {
    using battle::VisualProjectileType;
    SocketsContainer* const shooter = FindSockets(event.entityRef);
    const bool isHoming = event.type == VisualProjectileType::Homing;
    SocketsContainer* const target = isHoming ? FindSockets(event.targetRef) : nullptr;
    // A homing shot needs the body of its target, whereas others can fly to the position in the
    // event.
    if (!shooter || (isHoming && !target)) return;

    const engine::Transform& start = shooter->GetBulletSocket();
    engine::Transform* const targetSocket = target ? &target->GetHitSocket() : nullptr;
    const glm::vec3 end = targetSocket ? targetSocket->GetPosition() : ToVector(event.targetPosition);
    const glm::vec3 ground = ToVector(game->CurrentFrame->GetGameEntity(event.entityRef)->GetPosition());
    // The flight time uses the distance from the unit's position, not from its weapon: a distance
    // of 10 at speed 5 takes 2 seconds. A speed of 0 or less gives 0, which avoids a division by
    // zero.
    const float seconds = event.speed > 0 ? glm::distance(ground, end) / event.speed : 0;

    BaseProjectileEntity* shot = nullptr;
    if (event.type == VisualProjectileType::Special) {
        auto* const lobbed = poolSystem->Fetch<PositionalProjectileEntity>(event.viewName);
        if (lobbed) lobbed->InstatiateProjectile(start, end, seconds);
        shot = lobbed;
    } else if (auto* const flying = poolSystem->Fetch<ProjectileEntity>(event.viewName)) {
        if (targetSocket)
            flying->InstantiateProjectile(start, *targetSocket, seconds, ToVector(event.handler1),
                                          ToVector(event.handler2));
        else
            flying->InstantiateProjectile(start, end, seconds, ToRandomVector(event.handler1),
                                          ToRandomVector(event.handler2));
        shot = flying;
    }
    if (!shot) return;
    AddOnce(projectilesPoolEntities, shot);
    CreateTrail(shot->GetFxTrailName(), *shot, targetSocket, start.GetPosition());
}

void VisualFactorySystem::CreateTrail(const std::string& name, BaseProjectileEntity& projectile,
                                      engine::Transform* target, const glm::vec3& start) {
    if (name.empty()) return;
    PoolEntity* const fetched = poolSystem->Fetch(name);
    auto* const trail = dynamic_cast<ITrail*>(fetched);
    // A pooled object that isn't a trail goes back and isn't listed.
    if (!trail) return poolSystem->Release(fetched);
    trail->Initiate(projectile, target, start);
    AddOnce(trailsPoolEntities, fetched);
}

}  // namespace presentation
