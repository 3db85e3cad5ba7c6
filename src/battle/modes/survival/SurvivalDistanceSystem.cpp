/*
 * Turns the position of the leading hero into the distance of the run, then checks whether the
 * line of the next checkpoint has been crossed. The distance comes first in each step, because the
 * checkpoint test reads the Position stored by it. The new checkpoint number is taken from the
 * level generator, and progress is reported through events.
 */
#include "battle/modes/survival/SurvivalDistanceSystem.h"

#include <utility>

#include "battle/modes/survival/SurvivalLevelGeneratorSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

// currentDistance is initialized from StartDistance, so StartDistance has to stay declared before
// it.
SurvivalDistanceSystem::SurvivalDistanceSystem(int32_t checkpoint, const battle::SurvivalInfo& survivalInfo)
    : SurvivalInfo(survivalInfo),
      StartDistance(Constants::GetCheckpointDistanceFP(checkpoint)),
      ReachedDistance(Constants::GetCheckpointDistanceInt(checkpoint)),
      StartCheckpoint(checkpoint),
      currentCheckpoint(checkpoint),
      currentDistance(StartDistance) {}

void SurvivalDistanceSystem::Inject(Injector& inject) { inject(game, generatorSystem); }

void SurvivalDistanceSystem::Simulate(GameFrame& frame) {
    SimulateDistance(frame);
    SimulateComplete();
}

void SurvivalDistanceSystem::SimulateDistance(GameFrame& frame) {
    const EntityRef leader = Constants::GetNearestToFinishHero(frame);
    if (!leader.IsValid()) return;
    // Walking back doesn't reduce the distance.
    const FPVector2 reached = frame.GetGameEntity(leader)->GetPosition();
    const FPVector2 point = reached.Y < LastPosition.Y ? LastPosition : reached;
    // Y is checked first, because the square overflows far from the start.
    if (point.Y < Constants::ChunkDistanceStep && point.SqrMagnitude() < Constants::MinSurvivalDistance) {
        // Near the start nothing is gained yet: the distance stays at StartDistance and both
        // positions at zero.
        SetDistance(StartDistance);
        Position = LastPosition = {};
        game->Send(DistanceChangedEvent{});
        return;
    }
    // The exchange clears the flag, so this event marks the first line once. The flag is saved, so
    // a restored run doesn't repeat it.
    if (std::exchange(IsFirstLine, false)) game->Send(SurvivalProcessEvent{});
    LastPosition = point;
    Position = point - Constants::ChunkOffset;
    // Position counts from the start of the run: with StartDistance 200 and Position.Y 30, the
    // distance is 230.
    SetDistance(StartDistance + Position.Y);
}

void SurvivalDistanceSystem::SimulateComplete() {
    // Position.Y is relative, so the start is subtracted: from 200, a checkpoint at 250 is reached
    // at Position.Y 50.
    if (Position.Y < Constants::GetCheckpointDistanceFP(currentCheckpoint + 1) - StartDistance) return;
    // The generator is always one checkpoint ahead.
    SetCheckpoint(generatorSystem->CurrentCheckpoint() - 1);
    // A rollback checkpoint ends the run here, before the two events below are sent.
    if (SurvivalInfo.IsRollback(currentCheckpoint)) return game->LS_CompleteGameNoContinue();
    game->Send(SurvivalProcessEvent{});
    game->Send(GameTriggerEvent{"CheckpointUI"});
}

void SurvivalDistanceSystem::SetDistance(FP value) {
    lastDistanceFP = std::exchange(currentDistance, value);
    if (currentDistance > lastDistanceFP) game->Send(DistanceChangedEvent{});
}

void SurvivalDistanceSystem::SetCheckpoint(int32_t value) {
    lastCheckpoint = std::exchange(currentCheckpoint, value);
    if (currentCheckpoint > lastCheckpoint) game->Send(CheckpointChangedEvent{});
}

// Turns fractions into rounded percentages: a health gain of 0.25 becomes 25.
std::pair<int32_t, int32_t> SurvivalDistanceSystem::Gain() const {
    const auto gain = game->QuestInfo->GainValues(currentCheckpoint);
    return {FPMath::RoundToInt(gain.health * FP::_100), FPMath::RoundToInt(gain.damage * FP::_100)};
}

void SurvivalDistanceSystem::State(base::Archive& ar) {
    ar(lastCheckpoint, currentCheckpoint, lastDistanceFP, currentDistance, LastPosition, Position,
       IsFirstLine, StartDistance, ReachedDistance, StartCheckpoint, SurvivalInfo);
}

}  // namespace battle
