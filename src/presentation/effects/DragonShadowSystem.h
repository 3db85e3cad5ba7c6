#pragma once

#include <string>

#include "battle/stepping/QuestGame.h"
#include "presentation/effects/DragonShadowEntity.h"
#include "presentation/effects/ResourcesStorageSystem.h"

namespace presentation {

// Lets a dragon's shadow sweep over the squad again and again, until the squad is near the dragon.
class DragonShadowSystem : public battle::IEcsSystem,
                           public battle::IEcsLateInitializeSystem,
                           public battle::IEcsVisualizeSystem,
                           public battle::IEcsDeactivateSystem {
public:
    int32_t GetPriority() const override { return Priority(battle::SystemPriority::High); }
    void Inject(battle::Injector& inject) override { inject(game, poolSystem, resourcesStorageSystem); }
    void LateInitialize() override { FindDragonBoss(); }
    void Visualize() override;
    void Deactivate() override { ReleaseDragonShadow(); }

private:
    void FindDragonBoss();
    void ReleaseDragonShadow();

    battle::Ptr<battle::QuestGame> game;
    battle::Ptr<PoolSystem> poolSystem;
    battle::Ptr<ResourcesStorageSystem> resourcesStorageSystem;
    Fetched<DragonShadowEntity> current;
    glm::vec3 dragonPosition{0};
    // The dragon's own pictures, which are loaded already.
    std::string pictures;
    // Alternates between the two templates of the shadow.
    bool pingPong = false;
    bool hasDragon = false;
};

}  // namespace presentation
