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

// Generates the endless level of a survival run ahead of the squad, with a new biome at each checkpoint.
class SurvivalLevelGeneratorSystem : public IEcsSystem,
                                     public IEcsLateInitializeSystem,
                                     public IEcsSimulateSystem,
                                     public IEcsRestoreVisualSystem,
                                     public base::SerializableState {
public:
    void Inject(Injector& inject) override;
    // Throws if the level has no chunks for ChunkPlace::Base, or if the run can't start at its checkpoint.
    void LateInitialize() override;
    void Simulate(GameFrame& frame) override;
    void RestoreVisual() override;

    // The checkpoint of the newest chunk, from 1.
    int32_t CurrentCheckpoint() const { return currentCheckpoint; }

protected:
    void State(base::Archive& ar) override;

private:
    enum class Pass { Silent, Visible };

    void Prepare();
    // Generates the level up to a checkpoint without showing it, as if the run had begun at the first one.
    void Restore(int32_t checkpoint);
    void Begin();
    void Lay(Pass pass, FP shift, bool queued);
    void OpenCheckpoint(FP place);
    void ChooseBiome();
    void WarnOfDanger();
    void ShowStart(std::string_view chunk0, std::string_view chunk1);
    // Whether a position is just before a checkpoint's line (kind Last) or just past it (kind First).
    bool IsNearLine(const FPVector2& place, ChunkPlace kind) const;

    // The index of the next chunk.
    int32_t ChooseChunk(bool isFirst, bool isLast);
    int32_t ChooseInNeed();
    Chunks GetCandidates(ChunkPlace place);
    int32_t CountOf(ChunkPlace place) const;
    // Returns a candidate's index in "chunks", or -1. Two danger chunks in a row need takesDanger.
    int32_t GetOptimalChunk(const Chunks& candidates, bool takesDanger = false);

    Configs GainEnemies(const Configs& units, const FPVector2& place) const;
    void KnowGroups();
    std::string_view GetAnyChunkVisual() const;
    std::string_view VisualOf(int32_t chunk) const;

    Ptr<QuestGame> game;
    Ptr<RandomSystem> randomSystem;
    Ptr<SurvivalDistanceSystem> distanceSystem;
    Ptr<MobGenerateSystem> mobGenerateSystem;

    // Whether to warn of a danger chunk once the squad reaches triggerPosition.
    bool needToShowDanger = false;
    FPVector2 triggerPosition;
    // Whether the newest chunk is a danger chunk. Two in a row are avoided.
    bool dangerChunkWas = false;
    // The distance of the checkpoint where the run has started; 0 until the level up to there is generated.
    FP startDistance;
    BiomeType currentBiom = BiomeType::None;
    int32_t currentCheckpoint = 0;
    // The two chunks laid last, the older one first.
    int32_t lastChunk0 = -1;
    int32_t lastChunk1 = -1;
    int32_t biomsCount = 0;
    int32_t lastChunkCount = 0;
    int32_t firstChunkCount = 0;
    // All biomes, and whether the level has chunks for ChunkPlace::Base in each of them.
    FastList<BiomeType> bioms;
    FastList<bool> flags;
    FastList<int32_t> indexes{8};
    Chunks currentBaseChunks;
    Chunks currentLastChunks;
    Chunks currentFirstChunks;
    // Copies of the chunks that are still to be used, and all chunks of the level.
    Chunks currentChunks;
    Chunks chunks;
    // The three newest chunks. firstChunk is the newest, lastPlacedChunk the oldest.
    PlaceChunkEvent lastPlacedChunk;
    PlaceChunkEvent middleChunk;
    PlaceChunkEvent firstChunk;
};

}  // namespace battle
