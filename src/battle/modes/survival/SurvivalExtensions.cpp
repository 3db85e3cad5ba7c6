/*
 * Selects level chunks by place, biome, checkpoint range and period. Filtering returns the same
 * shared objects that it was given, while filling adds clones to the pool. Filling ignores the
 * period, so a chunk just added can still be filtered out afterwards.
 */
#include "battle/modes/survival/SurvivalExtensions.h"

#include <algorithm>

#include "base/text/EnumNames.h"

namespace battle {
namespace {

// Both bounds are inclusive, and -1 leaves a side open: 2 and 4 admit checkpoints 2, 3 and 4.
bool IsOfCheckpoint(const ChunkInfo& chunk, int32_t checkpoint) {
    return (chunk.minCheckpoint == -1 || checkpoint >= chunk.minCheckpoint) &&
           (chunk.maxCheckpoint == -1 || checkpoint <= chunk.maxCheckpoint);
}

// Period 3 fits counts 0, 3 and 6. Period 0 fits only count 0, and is handled apart because it
// can't be a divisor.
bool IsItsTurn(const ChunkInfo& chunk, int32_t count) {
    if (count < 0 || chunk.period == -1) return true;
    return chunk.period == 0 ? count == 0 : count % chunk.period == 0;
}

}  // namespace

// A chunk with both flags fits First and Last, but never Base.
bool IsOfPlace(const ChunkInfo& chunk, ChunkPlace place) {
    if (place == ChunkPlace::First) return chunk.isFirstChunk;
    if (place == ChunkPlace::Last) return chunk.isLastChunk;
    return !chunk.isFirstChunk && !chunk.isLastChunk;
}

bool IsOfBiome(const ChunkInfo& chunk, BiomeType biome) {
    return chunk.chunkVisual.starts_with(base::EnumName(biome));
}

Chunks SurvivalExtensions::FilterChunks(const Chunks& input, int32_t checkpoint, BiomeType biome,
                                        int32_t count, ChunkPlace place) {
    Chunks chosen;
    for (const auto& chunk : input) {
        if (IsOfPlace(*chunk, place) && IsOfBiome(*chunk, biome) && IsOfCheckpoint(*chunk, checkpoint) &&
            IsItsTurn(*chunk, count)) {
            chosen.Add(chunk);
        }
    }
    return chosen;
}

void SurvivalExtensions::FillChunks(const Chunks& master, Chunks& pool, int32_t checkpoint, BiomeType biome,
                                    ChunkPlace place) {
    for (const auto& chunk : master) {
        // Compares contents, not pointers, because the pool holds clones.
        const auto same = [&](const auto& other) { return *other == *chunk; };
        if (IsOfPlace(*chunk, place) && IsOfBiome(*chunk, biome) && IsOfCheckpoint(*chunk, checkpoint) &&
            std::ranges::none_of(pool, same)) {
            pool.Add(chunk->Clone());
        }
    }
}

}  // namespace battle
