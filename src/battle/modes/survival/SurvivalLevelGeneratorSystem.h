#pragma once

#include "battle/modes/survival/SurvivalExtensions.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/Ptr.h"

namespace battle {

class MobGenerateSystem;
class QuestGame;
class RandomSystem;
class SurvivalDistanceSystem;

// Lays the endless way of a survival run, chunk by chunk, ahead of the squad. Each checkpoint has a landscape
// of its own.
class SurvivalLevelGeneratorSystem : public IEcsSystem,
                                     public IEcsLateInitializeSystem,
                                     public IEcsSimulateSystem,
                                     public IEcsRestoreVisualSystem,
                                     public base::SerializableState {
public:
    void Inject(Injector& inject) override;
    // Throws for a level without ordinary chunks, and for a start that lies too far.
    void LateInitialize() override;
    void Simulate(GameFrame& frame) override;
    void RestoreVisual() override;

    // That of the chunk laid last, from 1.
    int32_t CurrentCheckpoint() const { return currentCheckpoint; }

protected:
    void State(base::Archive& ar) override;

private:
    enum class Pass { Silent, Visible };

    void Prepare();
    // Lays the way up to a checkpoint again, without showing it: a run from the start would stand there so.
    void Restore(int32_t checkpoint);
    void Begin();
    void Lay(Pass pass, FP shift, bool queued);
    void OpenCheckpoint(FP place);
    void ChooseBiome();
    void WarnOfDanger();
    void ShowStart(std::string_view chunk0, std::string_view chunk1);
    // Places just behind or before a checkpoint's line. Each is counted.
    bool IsNearLine(const FPVector2& place, ChunkPlace kind) const;

    // The number of the next chunk.
    int32_t ChooseChunk(bool isFirst, bool isLast);
    int32_t ChooseInNeed();
    Chunks GetCandidates(ChunkPlace place);
    int32_t CountOf(ChunkPlace place) const;
    // -1 when none may come now.
    int32_t GetOptimalChunk(const Chunks& candidates, bool takesDanger = false);

    Configs GainEnemies(const Configs& units, const FPVector2& place) const;
    void KnowGroups();
    std::string_view GetAnyChunkVisual() const;
    std::string_view VisualOf(int32_t chunk) const;

    Ptr<QuestGame> game;
    Ptr<RandomSystem> randomSystem;
    Ptr<SurvivalDistanceSystem> distanceSystem;
    Ptr<MobGenerateSystem> mobGenerateSystem;

    // A danger chunk warns before the squad is there.
    bool needToShowDanger = false;
    FPVector2 triggerPosition;
    // Two never follow each other.
    bool dangerChunkWas = false;
    // Of the checkpoint that the run started from, once its way is laid.
    FP startDistance;
    BiomeType currentBiom = BiomeType::None;
    int32_t currentCheckpoint = 0;
    // The two chunks laid last, the older one first.
    int32_t lastChunk0 = -1;
    int32_t lastChunk1 = -1;
    int32_t biomsCount = 0;
    int32_t lastChunkCount = 0;
    int32_t firstChunkCount = 0;
    // All landscapes, and whether the level has ordinary chunks of each.
    FastList<BiomeType> bioms;
    FastList<bool> flags;
    FastList<int32_t> indexes{8};
    Chunks currentBaseChunks;
    Chunks currentLastChunks;
    Chunks currentFirstChunks;
    // Those not laid yet, and the level's own.
    Chunks currentChunks;
    Chunks chunks;
    // The three laid last, the newest in firstChunk.
    PlaceChunkEvent lastPlacedChunk;
    PlaceChunkEvent middleChunk;
    PlaceChunkEvent firstChunk;
};

}  // namespace battle
