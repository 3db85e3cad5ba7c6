/*
 * Gathers environment parts under their guids and gives each new one the game. Initialize searches
 * the roots of the last scene, and ChunkCreatedEvent brings in objects created afterwards through
 * the same RegisterEnvironment. Deactivate ends the subscription and deactivates the parts that
 * still exist.
 */
#pragma once

#include <map>
#include <string>

#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/scene/SceneObject.h"
#include "presentation/PresentationEvents.h"
#include "presentation/landscape/IStaticEnvironment.h"

namespace presentation {

// Passes the battle to each IStaticEnvironment of the map, including those that are placed later.
class CommonEnvironmentSystem : public battle::IEcsSystem,
                                public battle::IEcsInitializeSystem,
                                public battle::IEcsDeactivateSystem {
public:
    int32_t GetPriority() const override { return Priority(battle::SystemPriority::Low); }
    void Inject(battle::Injector& inject) override { inject(game); }
    void Initialize() override;
    void Deactivate() override;

    void RegisterEnvironment(const engine::SceneObject& root);

private:
    void OnChunkCreatedEvent(const ChunkCreatedEvent& event);

    // The key is the part's GetGuid. A part whose key is already present is not initialized again.
    std::map<std::string, engine::Ref<IStaticEnvironment>> environment;
    battle::Ptr<battle::QuestGame> game;
    // Makes a repeated Initialize return before it subscribes twice.
    bool initialized = false;
    battle::Subscriptions subscriptions;
};

}  // namespace presentation
