#pragma once

#include <string_view>

#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "presentation/effects/ResourcesStorage.h"

namespace presentation {

class FXSystem;

// Finds shared effects and sounds, and plays those that belong to the whole squad.
class ResourcesStorageSystem : public battle::IEcsSystem,
                               public battle::IEcsInitializeSystem,
                               public battle::IEcsDeactivateSystem {
public:
    ResourcesStorageSystem();

    int32_t GetPriority() const override { return Priority(battle::SystemPriority::Low); }
    void Inject(battle::Injector& inject) override;
    void Initialize() override;
    void Deactivate() override;

    // These two return null for an unknown id.
    const FXEntity* GetCommonFxById(std::string_view id) const;
    const ClipPresetData* GetClipPresetById(std::string_view id) const;
    const std::vector<engine::Ref<PoolEntity>>& GetDragonShadows() const;
    // The middle of the squad.
    glm::vec3 GetMeanPosition() const;

private:
    void OnGlobalAbilityUsed(const battle::GlobalAbilityUsedEvent& event);
    void OnCheckpoint(const battle::PlayCheckpointEffectEvent& event);
    void OnStrike(const battle::StrikeEvent&);
    void OnSwampPuddle(const battle::SwampPuddleEvent& event);
    // Plays an effect at the middle of the squad, and moves it with the squad.
    void PlayWithSquad(const FXEntity* original);

    battle::Ptr<battle::QuestGame> game;
    battle::Ptr<FXSystem> fxSystem;
    engine::Ref<ResourcesStorage> storage;
    engine::Ref<PuddleSceneObject> puddle;
    int32_t counter = 0;
    battle::Subscriptions subscriptions;
};

}  // namespace presentation
