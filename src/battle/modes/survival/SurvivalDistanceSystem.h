#pragma once

#include "battle/levels/SurvivalInfo.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/Ptr.h"

namespace battle {

class QuestGame;
class SurvivalLevelGeneratorSystem;

// Measures how far a survival run has come, and counts its checkpoints.
class SurvivalDistanceSystem : public IEcsSystem, public IEcsSimulateSystem, public base::SerializableState {
public:
    // "checkpoint" is the one at which the run starts.
    SurvivalDistanceSystem(int32_t checkpoint, const battle::SurvivalInfo& survivalInfo);

    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 2); }
    void Inject(Injector& inject) override;
    void Simulate(GameFrame& frame) override;

    // These three count from checkpoint 0, wherever the run has started.
    FP CurrentDistanceFP() const { return currentDistance; }
    int32_t CurrentDistanceInt() const { return currentDistance.AsInt(); }
    float CurrentDistanceFloat() const { return currentDistance.AsFloat(); }
    int32_t GetCurrentCheckpoint() const { return currentCheckpoint; }
    int32_t CurrentCheckpointDistance() const {
        return Constants::GetCheckpointDistanceInt(currentCheckpoint);
    }
    int32_t NextCheckpointDistance() const {
        return Constants::GetCheckpointDistanceInt(currentCheckpoint + 1);
    }
    // How much stronger enemies are by now: health and damage, in percent.
    std::pair<int32_t, int32_t> Gain() const;
    bool IsRollback(int32_t checkpoint) const { return SurvivalInfo.IsRollback(checkpoint); }

    // The farthest point that a hero has reached, and the same point minus Constants::ChunkOffset.
    FPVector2 LastPosition;
    FPVector2 Position;
    // True until a hero has passed the first chunk.
    bool IsFirstLine = true;
    battle::SurvivalInfo SurvivalInfo;
    FP StartDistance;
    int32_t ReachedDistance;
    int32_t StartCheckpoint;

protected:
    void State(base::Archive& ar) override;

private:
    void SimulateDistance(GameFrame& frame);
    void SimulateComplete();
    void SetDistance(FP value);
    void SetCheckpoint(int32_t value);

    Ptr<QuestGame> game;
    Ptr<SurvivalLevelGeneratorSystem> generatorSystem;
    int32_t lastCheckpoint = 0;
    int32_t currentCheckpoint;
    FP lastDistanceFP;
    FP currentDistance;
};

}  // namespace battle
