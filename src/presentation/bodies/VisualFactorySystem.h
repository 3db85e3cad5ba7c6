#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "presentation/bodies/GameEntityVisual.h"
#include "presentation/effects/ITrail.h"
#include "presentation/pools/PoolEntity.h"

namespace engine {
class Transform;
}

namespace presentation {

class BaseProjectileEntity;
class EntitySceneObject;
class PoolSystem;
class SocketsContainer;

// Sent before a unit is created, with a body that already exists for it.
struct PrepareGameView {
    engine::Ref<EntitySceneObject> entitySceneObject;
    std::string guid;
};

// Creates and releases the bodies of units, and the visible projectiles of the battle.
class VisualFactorySystem : public battle::IEcsSystem,
                            public battle::IEcsInitializeSystem,
                            public battle::IEcsEntityCreateSystem,
                            public battle::IEcsEntityCleanUpSystem,
                            public battle::IEcsCompleteGameSystem,
                            public battle::IEcsRestoreVisualSystem,
                            public battle::IEcsDeactivateSystem {
public:
    int32_t GetPriority() const override { return Priority(battle::SystemPriority::High); }
    void Inject(battle::Injector& inject) override;

    // Null for a unit that has no body, or that is gone.
    battle::Ptr<GameEntityVisual> GetVisual(const battle::EntityRef& entityRef);
    // Takes a body from the pool and places it where the configuration says. Null for a unit without a body.
    static EntitySceneObject* CreateSceneObject(PoolSystem& pools,
                                                const std::shared_ptr<battle::EntityConfig>& config);
    // Registers a body that is in the scene before its hero is created.
    void AddCreatedHeroBody(EntitySceneObject& body);

    // The index of the skin that a hero has at this level.
    static int32_t GetSkinIndex(int32_t level);
    static std::string GetCharacterBaseSkinName(std::string_view name, int32_t index);
    // The name of the template for a unit's body. Empty for triggers, which are invisible.
    static std::string GetSkinName(const battle::EntityConfig& config);

    void Initialize() override;
    void OnEntityCreate(const battle::EntityRef& entityRef) override;
    void OnEntityCleanUp(const battle::EntityRef& entityRef) override { ReleaseEntity(entityRef); }
    void CompleteGame() override;
    void RestoreVisual() override;
    void Deactivate() override;

private:
    void OnPrepareGameView(const PrepareGameView& event);
    EntitySceneObject* TakeCreatedBody(const battle::EntityConfig& config);
    void ReleaseEntity(const battle::EntityRef& entityRef);

    void OnProjectile(const battle::VisualProjectileData& event);
    SocketsContainer* FindSockets(const battle::EntityRef& unit);
    void CreateTrail(const std::string& name, BaseProjectileEntity& projectile, engine::Transform* target,
                     const glm::vec3& start);

    battle::Ptr<battle::QuestGame> game;
    battle::Ptr<PoolSystem> poolSystem;
    struct Body {
        battle::EntityRef entityRef;
        std::unique_ptr<GameEntityVisual> visual;
    };
    // Indexed by EntityRef::index.
    std::vector<Body> visuals{battle::EntityMaxCount};
    std::vector<engine::Ref<EntitySceneObject>> preCreatedHeroes;
    std::vector<engine::Ref<BaseProjectileEntity>> projectilesPoolEntities;
    std::vector<engine::Ref<PoolEntity>> trailsPoolEntities;
    battle::Subscriptions subscriptions;
};

}  // namespace presentation
