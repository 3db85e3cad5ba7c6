#pragma once

#include <string>
#include <vector>

#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "presentation/landscape/SurvivalFinishFlag.h"

namespace battle {
class SurvivalDistanceSystem;
}

namespace presentation {

// Builds the endless track of a survival run ahead of the squad, and removes it behind the squad.
class SurvivalEnvironmentSystem : public battle::IEcsSystem,
                                  public battle::IEcsInitializeSystem,
                                  public battle::IEcsCompleteGameSystem,
                                  public battle::IEcsDeactivateSystem {
public:
    int32_t GetPriority() const override { return Priority(battle::SystemPriority::Normal); }
    void Inject(battle::Injector& inject) override;
    void Initialize() override;
    void CompleteGame() override;
    void Deactivate() override;

    // The position at which the run ended.
    battle::FPVector2 GetFlagPosition() const;

private:
    // The oldest first.
    using Line = std::vector<Fetched<PoolEntity>>;

    void OnPlaceStartChunkEvent(const battle::PlaceStartChunkEvent& event);
    void OnPlaceEvent(const battle::PlaceChunkEvent& event);
    void OnPlaceFinishFlag(const battle::PlaceFinishFlagEvent& event);

    // Null if there is no template of this name.
    PoolEntity* Place(Line& line, std::string_view name, const glm::vec3& position);
    void PlaceSeparator(std::string_view name, float chunk);
    void ReleaseOldest(Line& line);

    battle::Ptr<battle::QuestGame> game;
    battle::Ptr<PoolSystem> poolSystem;
    battle::Ptr<battle::SurvivalDistanceSystem> distanceSystem;
    bool firstPlace = true;
    Line environment;
    Line pooledLines;
    Fetched<SurvivalFinishFlag> finishFlag;
    battle::Subscriptions subscriptions;
};

}  // namespace presentation
