#pragma once

#include "battle/levels/BiomeType.h"
#include "battle/levels/ChunkInfo.h"

namespace battle {

using Chunks = FastList<std::shared_ptr<ChunkInfo>>;

// Where a chunk may stand: right after the line of a checkpoint, in between, or right before the next one.
enum class ChunkPlace : uint8_t { First, Base, Last };

bool IsOfPlace(const ChunkInfo& chunk, ChunkPlace place);
bool IsOfBiome(const ChunkInfo& chunk, BiomeType biome);

namespace SurvivalExtensions {

// Returns the chunks that fit the checkpoint, the biome and the place. "count" is the number of such places
// so far, which is compared with a chunk's period. A negative count ignores the period.
Chunks FilterChunks(const Chunks& input, int32_t checkpoint, BiomeType biome, int32_t count,
                    ChunkPlace place);
// Adds copies of the chunks in "master" that fit, unless "pool" already contains them.
void FillChunks(const Chunks& master, Chunks& pool, int32_t checkpoint, BiomeType biome, ChunkPlace place);

}  // namespace SurvivalExtensions
}  // namespace battle
